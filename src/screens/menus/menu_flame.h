#pragma once

#include "core/tweens.h"
#include "engine/animation/animation.h"

namespace game {

/// The flame that marks the selected entry of a menu. When the selection changes, the flame glides
/// to the new entry, which lights up.
class MenuFlame {
public:
    void Init(const engine::Ref<engine::Transform>& flame);
    /// Shows or hides the flame. Hide it while no entry is selected.
    void SetActive(bool active);
    /// Moves the flame to this entry in 0.15 seconds, or at once if no entry is lit. The entry's
    /// parent must be a sibling of the flame.
    void MoveTo(const engine::Transform& entry);
    /// Moves the flame to this entry at once.
    void JumpTo(const engine::Transform& entry);
    /// Call once a frame.
    void Update();

private:
    engine::Vector3 GetPositionOver(const engine::Transform& entry) const;
    /// Lights up this entry instead of the previous one. With null, no entry is lit.
    void Light(engine::Ref<engine::Animation> entry);

    engine::Ref<engine::Transform> flame_;
    engine::Ref<engine::Animation> lit_;
    Vector3Tween position_;
};

}  // namespace game
