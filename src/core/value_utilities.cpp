#include "core/value_utilities.h"

#include "engine/math/mathf.h"

namespace game {

using engine::Vector2;
using engine::Vector3;
namespace Mathf = engine::Mathf;

float ValueUtilities::AngleDegrees(const Vector2& from, const Vector2& to) {
    return std::atan2(to.y - from.y, to.x - from.x) * Mathf::Rad2Deg;
}

float ValueUtilities::BearingDegrees(const Vector2& from, const Vector2& to) {
    const float bearing = std::atan2(to.x - from.x, to.y - from.y) * Mathf::Rad2Deg;
    return bearing < 0.0f ? bearing + 360.0f : bearing;
}

bool ValueUtilities::HasFraction(float value) { return value - std::floor(value) != 0.0f; }

float ValueUtilities::RoundToDigits(float value, int digits) {
    const double power = std::pow(10.0, digits);
    return static_cast<float>(std::nearbyint(value * power) / power);
}

double ValueUtilities::LerpDouble(double a, double b, float t) {
    return a + (b - a) * Mathf::Clamp01(t);
}

Vector2 DirectionUtilities::ToVector2(Direction direction) {
    switch (direction) {
        case Direction::Left: return Vector2::left;
        case Direction::Right: return Vector2::right;
        case Direction::Up: return Vector2::up;
        case Direction::Down: return Vector2::down;
    }
    return Vector2::zero;
}

Vector3 DirectionUtilities::ToVector3(Direction direction) {
    const Vector2 flat = ToVector2(direction);
    return {flat.x, flat.y, 0.0f};
}

std::string DirectionUtilities::EnumText(int direction) {
    constexpr std::array names{"Left", "Right", "Up", "Down"};
    const auto index = static_cast<size_t>(direction);
    return index < names.size() ? names[index] : std::to_string(direction);
}

}  // namespace game
