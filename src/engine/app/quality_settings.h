#pragma once

namespace engine {

/// What cameras put into their pictures: the player can do without some of it.
struct PictureDetail {
    /// All that volumes do, with glow and blur.
    bool effects = true;
    bool glow = true;
    bool blur = true;
    bool fog = true;
    bool shadows = true;
    bool smoothEdges = true;

    bool operator==(const PictureDetail&) const = default;
};

/// Low shadows have the same soft edges as high ones but less exact outlines, for a third of the
/// work.
enum class ShadowResolution { Low = 0, High = 1 };

/// How much work a picture may be. By default it is whole.
struct PictureEffort {
    /// In how many rows of pixels the world is drawn at most, before it fills the screen: 0 for as
    /// many as that has. The interface stays sharp.
    int rows = 0;
    /// Each pixel is caught at several points, so that the edges of things are smooth. Otherwise
    /// they are smoothed in the finished picture.
    bool samplesEdges = true;
    ShadowResolution shadows = ShadowResolution::High;
    /// Far things are out of focus where a camera says so.
    bool focus = true;
};

class QualitySettings {
public:
    static const PictureDetail& detail();
    static void SetDetail(const PictureDetail& detail);

    /// 0 leaves the light as it is, 0.5 makes it half as bright again, -0.5 half as bright.
    static float brightness();
    static void SetBrightness(float brightness);

    /// For how many refreshes of the screen a picture waits at most; 0 doesn't wait for it.
    static int vSyncCount();
    static void SetVSyncCount(int count);

    static const PictureEffort& effort();
    static void SetEffort(const PictureEffort& effort);

    /// Sets one of the efforts for a slow machine. The first step looks nearly as good as the whole
    /// picture, which is step 0, and takes a fraction of the time where no graphics card draws.
    static void PreferSpeed(int step);
    static constexpr int lastSpeedStep = 4;
};

}  // namespace engine
