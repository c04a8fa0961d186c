#pragma once

#include <memory>
#include <vector>

#include "engine/animation/animation_clip.h"

namespace engine {

class ContentNode;

/// What an `Animator` can show, and when it passes from one state to another.
class AnimatorStates : public Asset {
public:
    struct State {
        /// As `Animator::StringToHash` gives it.
        int name = 0;
        /// Null for the pose that the object has by itself.
        Ref<AnimationClip> clip;
        float speed = 1.0f;

        static void Describe(Type<State>& type);
    };

    /// Taken once all that it names holds; one that names nothing, when the clip has run through.
    struct Transition {
        /// Places in `states`. -1: from any other; with a trigger from the same one, too.
        int from = -1;
        int to = -1;
        /// Names of parameters, or 0. A trigger is used up.
        int trigger = 0;
        int when = 0;
        int unless = 0;
        /// Seconds from the one pose to the other.
        float fade = 0.25f;
    };

    /// An animator begins with the first.
    const std::vector<State>& states() const { return states_; }
    /// The first that can be taken counts.
    const std::vector<Transition>& transitions() const { return transitions_; }

    /// The place of a state, or -1.
    int Find(int name) const;

    /// Raises an error with file and line.
    static std::unique_ptr<AnimatorStates> Read(const ContentNode& node);

private:
    Transition ReadTransition(const ContentNode& node) const;

    std::vector<State> states_;
    std::vector<Transition> transitions_;
};

}  // namespace engine
