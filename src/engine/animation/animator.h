#pragma once

#include <optional>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/animation/animator_states.h"
#include "engine/animation/pose_blender.h"
#include "engine/base/text.h"
#include "engine/object/behaviour.h"

namespace engine {

/// Where an animator stands in one of its states.
struct AnimatorStateInfo {
    /// 0 for no state at all.
    int fullPathHash = 0;
    /// 1 when the clip has run through, and on from there.
    float normalizedTime = 0.0f;
    bool loop = false;

    bool IsName(std::string_view name) const;
};

/// Keeps its object and those below it in one of several states, each with a clip, and blends their
/// poses when it passes from one to another. It begins with the first state, also after the object
/// was switched off; all that was asked for or set is forgotten then.
class Animator : public Behaviour {
public:
    /// 0 pauses.
    float speed = 1.0f;

    const Ref<AnimatorStates>& states() const { return states_; }
    void SetStates(Ref<AnimatorStates> states);

    // What is asked for comes about when the frame's animators take their turn. An unknown state
    // changes nothing.

    /// At once, from its start; a state that it is in already goes on.
    void Play(std::string_view state);
    /// The state is the next one until so many seconds have run, then the current one. `start` is
    /// the share of its clip with which it begins.
    void CrossFadeInFixedTime(std::string_view state, float seconds, float start = 0.0f);

    AnimatorStateInfo GetCurrentAnimatorStateInfo() const { return InfoOf(current_); }
    /// Of no state, unless the animator is on its way to one.
    AnimatorStateInfo GetNextAnimatorStateInfo() const { return InfoOf(next_); }

    /// What transitions wait for. A trigger stays set until one takes it.
    bool GetBool(std::string_view name) const;
    void SetBool(std::string_view name, bool value) { parameters_[StringToHash(name)] = value; }
    void SetTrigger(std::string_view name) { SetTrigger(StringToHash(name)); }
    void SetTrigger(int id) { parameters_[id] = true; }

    /// What stands for a name; never 0.
    static constexpr int StringToHash(std::string_view name) {
        const auto hash = static_cast<int>(HashText(name));
        return hash != 0 ? hash : 1;
    }

    /// The turn of all that are active.
    static void AdvanceAll();

    static void Describe(Type<Animator>& type);

private:
    struct Playback {
        /// -1 for none.
        int state = -1;
        /// How often it has run through its clip. A float would soon be too coarse for one frame.
        double rounds = 0.0;
    };
    struct Fade {
        int state;
        float seconds;
        float start = 0.0f;
    };

    void Activate();
    void Deactivate();
    void Advance();

    void Reset();
    void Run(Playback& playback, float seconds) const;
    void Begin(const Fade& fade);
    void FollowTransitions();
    bool IsSet(int parameter) const;
    void ShowPose();
    /// The time in the clip that a state shows.
    float TimeOf(const Playback& playback) const;
    AnimatorStateInfo InfoOf(const Playback& playback) const;

    Ref<AnimatorStates> states_;
    std::unordered_map<int, bool> parameters_;

    Playback current_{.state = 0};
    Playback next_;
    /// Begins with the animator's next turn.
    std::optional<Fade> asked_ = Fade{0, 0.0f};
    float fadeSeconds_ = 0.0f;
    float fadeTime_ = 0.0f;
    /// The fade began in the middle of another, and leads away from the pose of that moment.
    bool isFromKeptPose_ = false;

    PoseBlender pose_;
    bool isBound_ = false;
};

}  // namespace engine
