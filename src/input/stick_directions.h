#pragma once

#include "engine/math/vector.h"

namespace game {

/// Snaps the direction of a stick or a gesture to the nearest of eight or four directions. Exactly
/// between two directions, diagonals are preferred to straight ones, and up and down to left and
/// right.
class StickDirections {
public:
    // These return a unit vector, or zero if `way` is zero.

    static engine::Vector2 Snap8(engine::Vector2 way);
    static engine::Vector2 Snap4(engine::Vector2 way);

    /// Returns the index of the nearest of eight directions: 0 to 7 for left, right, up, down, up
    /// left, down left, up right and down right. Returns -1 if `way` is zero.
    static int Find8(engine::Vector2 way);
};

}  // namespace game
