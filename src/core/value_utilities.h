#pragma once

#include <string>

#include "engine/math/vector.h"

namespace game {

/// Angles and rounding.
class ValueUtilities {
public:
    /// From -180 to 180, counter-clockwise from the right.
    static float AngleDegrees(const engine::Vector2& from, const engine::Vector2& to);
    /// From 0 to 360, clockwise from straight up.
    static float BearingDegrees(const engine::Vector2& from, const engine::Vector2& to);
    /// Also true for what is no number.
    static bool HasFraction(float value);
    /// Halves go to the even neighbour.
    static float RoundToDigits(float value, int digits);
    /// `t` is clamped to 0..1.
    static double LerpDouble(double a, double b, float t);
};

enum class Direction { Left = 0, Right = 1, Up = 2, Down = 3 };

class DirectionUtilities {
public:
    /// Of length 1; zero for what is no direction.
    static engine::Vector2 ToVector2(Direction direction);
    static engine::Vector3 ToVector3(Direction direction);
    /// For the log; the number of what is no direction.
    static std::string EnumText(int direction);
};

}  // namespace game
