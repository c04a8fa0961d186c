#pragma once

#include "engine/math/vector.h"

namespace game {

/// Rounds the direction of a stick or a gesture to the nearest of eight or four directions. If two
/// are equally near, the result is the diagonal one; among four directions, it is up or down.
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
