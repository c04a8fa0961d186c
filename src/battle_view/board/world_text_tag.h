#pragma once

#include "data/damage_kind.h"
#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Transform;
struct Vector3;
}  // namespace engine

namespace game {

/// Debugging aid for the board: a text that moves with a character's piece, and a slab on the cell
/// that he occupies. Both are inactive unless a developer activates `text` or `slab`.
class WorldTextTag {
public:
    /// `tag` needs the children `Text` and `Slab`.
    void Init(const engine::Ref<engine::Transform>& tag);
    /// Moves the slab. `place` is the position of the character's cell relative to his piece, which
    /// changes while he moves.
    void PlaceSlab(const engine::Vector3& place);
    /// Call when the character is damaged or healed. Only a direct hit (`DamageKind::Hit`) hides
    /// the text.
    void Hide(DamageKind kind);

    engine::Ref<engine::GameObject> text;
    engine::Ref<engine::GameObject> slab;
};

}  // namespace game
