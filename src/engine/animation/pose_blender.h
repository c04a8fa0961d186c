#pragma once

#include <vector>

#include "engine/animation/clip_binding.h"

namespace engine {

/// Makes one pose out of those of several clips, for an object and those below it.
class PoseBlender {
public:
    PoseBlender() = default;
    /// What a clip leaves alone, and other clips move, is at its present place in that clip's pose.
    PoseBlender(const std::vector<Ref<AnimationClip>>& clips, const Transform& player);

    /// Begins with the pose of a clip. A null clip has one too: what all is at rest in.
    void Take(size_t clip, float time);
    /// Goes towards the pose of another clip, all the way at a share of 1.
    void Blend(size_t clip, float time, float share);
    /// Has the objects take the pose.
    void Show() const;

    /// Keeps the pose that was made last, to begin with it again.
    void Keep() { kept_ = pose_; }
    void TakeKept() { pose_ = kept_; }

private:
    using Pose = std::vector<Vector4>;

    struct Curve {
        size_t target;
        const ClipCurve* values;
        uint32_t piece = 0;
    };
    struct Clip {
        Ref<AnimationClip> clip;
        std::vector<Curve> curves;
    };

    size_t FindTarget(const AnimatedTarget& wanted);
    void Evaluate(Clip& clip, float time, Pose& pose) const;

    std::vector<Clip> clips_;
    /// Each thing that any of the clips moves, and its place in a `Pose`.
    std::vector<AnimatedTarget> targets_;
    Pose rest_;
    Pose pose_;
    Pose other_;
    Pose kept_;
};

}  // namespace engine
