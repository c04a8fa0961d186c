#pragma once

#include "engine/graphics/light.h"
#include "engine/math/curve.h"

namespace game {

/// Has the light beside it follow a curve from each moment on when it is switched on.
class LightCurve : public engine::Behaviour {
public:
    /// Intensities over a time of 0 to 1. At its end the light stays as it is.
    engine::AnimationCurve curve;
    /// In seconds.
    float duration = 1.0f;
    float intensityMultiplier = 1.0f;
    bool loop = false;

    static void Describe(engine::Type<LightCurve>& type);

private:
    void OnEnable();
    void Update();

    engine::Ref<engine::Light> light_;
    double startTime_ = 0.0;
    bool isPlaying_ = false;
};

}  // namespace game
