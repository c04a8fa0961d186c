#pragma once

#include "engine/math/vector.h"

namespace game {

/// Where things stand on the board that one sees, by the cells of `BoardGrid`. The configuration
/// says where the first and the last cell of each half lie; others continue their steps. Who is off
/// the board stands at its edge.
class BoardLayoutTables {
public:
    /// Of the party's figures.
    static engine::Vector3 CellToPosition(engine::Vector2Int cell);
    // Of what lies on the floor, on the half of the party and on that of the enemies.
    static engine::Vector3 CellToNearFramePosition(engine::Vector2Int cell);
    static engine::Vector3 CellToFarFramePosition(engine::Vector2Int cell);
    /// From one row to the next on that half.
    static float GetRowDepth(bool isNear);
};

}  // namespace game
