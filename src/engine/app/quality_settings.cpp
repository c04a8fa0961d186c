#include "engine/app/quality_settings.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Quality {
    PictureDetail detail;
    float brightness = 0.0f;
    int vSyncCount = 1;
    PictureEffort effort;
};

constexpr PictureEffort speedSteps[QualitySettings::lastSpeedStep + 1] = {
    {},
    {.rows = 540, .samplesEdges = false, .shadows = ShadowResolution::Low},
    {.rows = 480, .samplesEdges = false, .shadows = ShadowResolution::Low},
    {.rows = 432, .samplesEdges = false, .shadows = ShadowResolution::Low},
    {.rows = 432, .samplesEdges = false, .shadows = ShadowResolution::Low, .focus = false},
};

}  // namespace

const PictureDetail& QualitySettings::detail() { return State<Quality>().detail; }
void QualitySettings::SetDetail(const PictureDetail& detail) { State<Quality>().detail = detail; }

float QualitySettings::brightness() { return State<Quality>().brightness; }
void QualitySettings::SetBrightness(float brightness) { State<Quality>().brightness = brightness; }

int QualitySettings::vSyncCount() { return State<Quality>().vSyncCount; }
void QualitySettings::SetVSyncCount(int count) { State<Quality>().vSyncCount = count; }

const PictureEffort& QualitySettings::effort() { return State<Quality>().effort; }
void QualitySettings::SetEffort(const PictureEffort& effort) { State<Quality>().effort = effort; }
void QualitySettings::PreferSpeed(int step) { SetEffort(speedSteps[step]); }

}  // namespace engine
