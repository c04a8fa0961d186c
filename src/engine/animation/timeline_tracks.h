#pragma once

#include <vector>

#include "engine/animation/clip_binding.h"
#include "engine/animation/timeline_player.h"
#include "engine/math/mathf.h"

namespace engine {

/// Has an object active from one time to another, and inactive before and after.
class ActivationTrack : public TimelineTrack {
public:
    Ref<GameObject> object;
    float start = 0.0f;
    /// By default the object stays as long as the timeline holds its end.
    float end = Mathf::Infinity;

    void Show(float time) override;

    static void Describe(Type<ActivationTrack>& type);
};

/// Has an object play clips, one after the other. It holds the last pose of each until the next one
/// begins, and is in the first pose of the first until then.
class ClipTrack : public TimelineTrack {
public:
    struct Part {
        float start = 0.0f;
        Ref<AnimationClip> clip;

        static void Describe(Type<Part>& type);
    };

    Ref<GameObject> object;
    /// In order of their starts.
    std::vector<Part> clips;

    void Show(float time) override;

    static void Describe(Type<ClipTrack>& type);

private:
    void Release() { bound_ = nullptr; }

    /// The clip that was shown last.
    Ref<AnimationClip> bound_;
    ClipBinding binding_;
};

}  // namespace engine
