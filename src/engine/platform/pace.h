#pragma once

#include "engine/scene/scene.h"

namespace engine {

/// Keeps the game's pace where the machine is slow: when many frames in a row come late, the
/// picture gives way by another step of `QualitySettings::PreferSpeed`. It gets a step back where
/// nobody sees that, as one scene takes the place of another, and only when there was time to
/// spare.
class Pace {
public:
    /// Without a graphics card it begins with the first step, and never goes back behind that.
    explicit Pace(bool isAccelerated);

    /// After each frame: the seconds that its work took.
    void Follow(float work);

private:
    void Take(int step);

    int first_;
    int step_;
    int lateFrames_ = 0;
    /// Since the last that took more than half of its time.
    int easyFrames_ = 0;
    Scene scene_;
};

}  // namespace engine
