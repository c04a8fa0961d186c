#pragma once

#include "engine/scene/scene.h"

namespace engine {

/// Reduces the image quality on slow machines, in the steps of `QualitySettings::PreferSpeed`: by
/// one step after many late frames in a row. If frames have become fast, raises the quality by one
/// step when the scene changes, because the player doesn't notice the difference then.
class Pace {
public:
    /// `isAccelerated` is the result of `OpenGlBackend::isAccelerated`. If it is false, `Pace`
    /// never chooses step 0, the full quality.
    explicit Pace(bool isAccelerated);

    /// Adapts the image quality after a frame. `work` is the time in seconds that it took to update
    /// and draw the frame.
    void Follow(float work);

private:
    void SetStep(int step);

    int lowestStep_;
    int step_;
    /// Number of frames in a row, since `step_` changed, that took longer than `TimeForFrame`.
    int lateFrames_ = 0;
    /// Number of frames in a row, since `step_` changed, that took under half of `TimeForFrame`.
    int fastFrames_ = 0;
    Scene scene_;
};

}  // namespace engine
