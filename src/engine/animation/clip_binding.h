#pragma once

#include <vector>

#include "engine/animation/animation_clip.h"
#include "engine/object/component.h"

namespace engine {

/// What a curve moves, found once from the object that plays the clip.
struct AnimatedTarget {
    Ref<Component> component;
    const AnimatedProperty* property = nullptr;

    bool operator==(const AnimatedTarget&) const = default;

    /// Logs what is missing, and then has no component.
    static AnimatedTarget Find(const AnimationClip::Curve& curve, const Transform& player);
};

/// A clip that moves one object and those below it.
class ClipBinding {
public:
    ClipBinding() = default;
    ClipBinding(Ref<AnimationClip> clip, const Transform& player);

    /// Shows the pose at this time. Objects that are gone are left out.
    void Show(float time);

private:
    struct Bound {
        AnimatedTarget target;
        const ClipCurve* values;
        uint32_t piece = 0;
    };

    Ref<AnimationClip> clip_;
    std::vector<Bound> curves_;
};

}  // namespace engine
