#pragma once

#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

class MapCell;

/// Makes the scene of a stage look like the place where the party is.
class MapSceneDressing {
public:
    /// Shows only the children of `scene` that fit the cell: `Campfire` or `FixedEvent` alone, or
    /// else `Battlefield`, `Place`, and one random child of `Props` unless a boss waits there.
    /// Below `Place`, shows `Ordinary`, `Boss` or `SecondBoss`. All but `Place` and `Ordinary` are
    /// optional. Returns false and changes nothing if `Place` is missing.
    static bool ShowForCell(const engine::Ref<engine::Transform>& scene, const MapCell& cell);
};

}  // namespace game
