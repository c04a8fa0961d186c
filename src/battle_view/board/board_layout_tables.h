#pragma once

#include "engine/math/vector.h"

namespace game {

/// Where things stand on the board that one sees, by the cells of `BoardGrid`. The configuration
/// says where the first and the last cell of each half lie; others continue their steps. Whoever is
/// off the board stands at its edge.
class BoardLayoutTables {
public:
    /// Of the party's figures.
    static engine::Vector3 CellToPosition(engine::Vector2Int cell);
    /// Of one that covers several cells, from this one on to the right and up.
    static engine::Vector3 BlockCentre(engine::Vector2Int cell, engine::Vector2Int size);
    // Of what lies on the floor, on the half of the party and on that of the enemies.
    static engine::Vector3 CellToNearFramePosition(engine::Vector2Int cell);
    static engine::Vector3 CellToFarFramePosition(engine::Vector2Int cell);
    /// From one row to the next on that half.
    static float GetRowDepth(bool isNear);

    /// Of a party's cell on a flat plan of the board, as a window may draw it: in units of the
    /// canvas.
    static engine::Vector3 TablePosition(engine::Vector2Int cell);
};

}  // namespace game
