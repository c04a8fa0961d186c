#pragma once

#include "engine/math/vector.h"

namespace game {

/// Turns the way of a stick or of a gesture into the nearest of eight, or of four. Half way between
/// two, aslant wins over straight, and up or down over left or right.
class StickDirections {
public:
    /// Of length 1; zero for no way at all.
    static engine::Vector2 Snap8(engine::Vector2 way);
    static engine::Vector2 Snap4(engine::Vector2 way);

    /// 0 to 7: left, right, up, down, up left, down left, up right, down right; -1 for no way.
    static int Find8(engine::Vector2 way);
};

}  // namespace game
