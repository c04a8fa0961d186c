#pragma once

#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

class MapCell;

/// Makes the scene of a stage look like the place where the party is. Of the scene's children it
/// shows `Campfire` or `FixedEvent` alone, or `Battlefield` and `Place` with one of the children of
/// `Props` at random. `Place` has the children `Ordinary`, `Boss` and `SecondBoss`, of which one
/// shows; bosses do without `Props`. All but `Place` and `Ordinary` may be missing.
class MapSceneDressing {
public:
    /// False when there is no `Place`: then nothing changes.
    static bool ShowForCell(const engine::Ref<engine::Transform>& scene, const MapCell& cell);
};

}  // namespace game
