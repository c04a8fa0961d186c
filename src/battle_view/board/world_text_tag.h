#pragma once

#include "data/damage_kind.h"
#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Transform;
struct Vector3;
}  // namespace engine

namespace game {

/// Shows whoever tries out a board where one of the party is: a text goes with his piece, and a
/// slab lies on the cell that is his. Both sleep until somebody makes them active. A blow ends the
/// text.
class WorldTextTag {
public:
    /// They are the children `Text` and `Slab`.
    void Init(const engine::Ref<engine::Transform>& tag);
    /// Where his cell lies, seen from his piece: on a step it is ahead of him.
    void PlaceSlab(const engine::Vector3& place);
    void Hide(DamageKind kind);

    engine::Ref<engine::GameObject> text;
    engine::Ref<engine::GameObject> slab;
};

}  // namespace game
