#include "engine/content/types.h"

#include "engine/animation/animation.h"

namespace engine {

static const TypeList animation([] {
    Types::Add<AnimationClip>("clips", ".yaml", [](const std::string& file) {
        return AnimationClip::Read(*ContentNode::Load(file));
    });
    Types::Add<Animation>();
});

}  // namespace engine
