#include "engine/content/types.h"
#include "engine/content/node.h"

#include "engine/animation/animation.h"
#include "engine/animation/animator.h"
#include "engine/animation/timeline_tracks.h"

namespace engine {

static const TypeList animation([] {
    Types::Add<AnimationClip>("clips", ".yaml", [](const std::string& file) {
        return AnimationClip::Read(*ContentNode::Load(file));
    });
    Types::Add<AnimatorStates>("animators", ".yaml", [](const std::string& file) {
        return AnimatorStates::Read(*ContentNode::Load(file));
    });
    Types::Add<Animation>();
    Types::Add<Animator>();
    Types::Add<TimelinePlayer>();
    Types::Add<ActivationTrack>();
    Types::Add<ClipTrack>();
});

}  // namespace engine
