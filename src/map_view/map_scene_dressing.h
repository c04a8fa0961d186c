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
    /// Shows only those children of `scene` that fit the cell. At a campfire, this is `Campfire`;
    /// at a fixed event, it is `FixedEvent`. Everywhere else, and if that child is missing, these
    /// are `Battlefield`, `Place` (with one of its children `Ordinary`, `Boss` and `SecondBoss`),
    /// and a random child of `Props`, but no props at a boss. Returns false and changes nothing if
    /// there is no `Place`.
    static bool ShowForCell(const engine::Ref<engine::Transform>& scene, const MapCell& cell);
};

}  // namespace game
