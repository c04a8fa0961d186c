#pragma once

#include "core/tweens.h"
#include "engine/object/ref.h"

namespace game {

/// The flame over the chosen entry of a menu: it glides there.
class MenuFlame {
public:
    void Init(const engine::Ref<engine::Transform>& flame);
    /// Over nothing, there is none.
    void SetActive(bool active);
    /// Above an entry of the list beside it.
    void MoveTo(const engine::Transform& entry);
    void JumpTo(const engine::Transform& entry);
    /// Once a frame.
    void Update();

private:
    engine::Vector3 PlaceOver(const engine::Transform& entry) const;

    engine::Ref<engine::Transform> flame_;
    Vector3Tween way_;
};

}  // namespace game
