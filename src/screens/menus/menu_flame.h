#pragma once

#include "core/tweens.h"
#include "engine/animation/animation.h"

namespace game {

/// The flame over the chosen entry of a menu: it glides there, and the entry lights up.
class MenuFlame {
public:
    void Init(const engine::Ref<engine::Transform>& flame);
    /// Over nothing, there is none.
    void SetActive(bool active);
    /// Above an entry of the list beside it. One that was out comes up there.
    void MoveTo(const engine::Transform& entry);
    void JumpTo(const engine::Transform& entry);
    /// Once a frame.
    void Update();

private:
    engine::Vector3 PlaceOver(const engine::Transform& entry) const;
    /// Null for none.
    void Light(engine::Ref<engine::Animation> entry);

    engine::Ref<engine::Transform> flame_;
    engine::Ref<engine::Animation> lit_;
    Vector3Tween way_;
};

}  // namespace game
