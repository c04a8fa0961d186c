#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/animation/clip_binding.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Where an `Animation` stands in one of its clips.
class AnimationState {
public:
    explicit AnimationState(Ref<AnimationClip> clip) : clip_(std::move(clip)) {}

    /// In seconds. Playing starts here, and goes on from here when it is set meanwhile.
    float time = 0.0f;
    /// Below 0 the clip runs backwards, and ends at its start.
    float speed = 1.0f;

    /// The time as a share of the length.
    float normalizedTime() const { return length() > 0.0f ? time / length() : 0.0f; }
    void SetNormalizedTime(float share) { time = share * length(); }
    float length() const { return clip_->length(); }

private:
    friend class Animation;

    Ref<AnimationClip> clip_;
    ClipBinding binding_;
};

/// Plays clips, one at a time, on its object and those below it.
class Animation : public Behaviour {
public:
    /// What `Play()` plays, and each activation of the object when `playAutomatically` is set.
    Ref<AnimationClip> clip;
    /// What else can be played, by its name.
    std::vector<Ref<AnimationClip>> clips;
    bool playAutomatically = true;

    /// Stops any other clip and starts at the state's own time: 0, unless somebody set it since the
    /// clip last ended, was stopped or rewound. A clip that is playing goes on. A missing clip
    /// changes nothing, and neither does an inactive object; both return false.
    bool Play(std::string_view clip);
    bool Play() { return clip && Play(clip->name()); }

    /// From the call of `Play` until the clip has shown its last pose, which stays. A clip that
    /// loops has none. False for a clip that is missing or has no length.
    bool IsPlaying(std::string_view clip) const;
    /// Whether any clip plays.
    bool isPlaying() const;

    /// Back to the start. A playing clip goes on from there; `Stop` ends it, and leaves its pose.
    void Rewind(std::string_view clip);
    void Rewind();
    void Stop(std::string_view clip);
    void Stop();

    /// Shows the pose of the clip that plays, or played last, now and not when the frame's clips
    /// take their turn. Once it has ended or was rewound, that is its first one.
    void Sample();

    /// Null when there is no such clip.
    AnimationState* operator[](std::string_view clip);

    /// The turn of all that play.
    static void AdvanceAll();

    static void Describe(Type<Animation>& type);

private:
    /// What scenes call as "Play".
    void PlayWhenTold() { Play(); }
    void Activate();
    void Advance();
    /// Has the component take its turns, until the clip that it plays ends.
    void Enter();
    void End();

    std::vector<std::unique_ptr<AnimationState>> states_;
    AnimationState* playing_ = nullptr;
    /// The one that gave the object its present pose.
    AnimationState* shown_ = nullptr;
    /// The next picture shows the pose at the state's time, however long the frame was.
    bool isNew_ = false;
};

}  // namespace engine
