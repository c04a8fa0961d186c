#pragma once

#include <cmath>
#include <limits>
#include <numbers>
#include <type_traits>

/// What the standard library lacks: clamped, repeating and rounding number functions.
namespace engine::Mathf {

inline constexpr float PI = std::numbers::pi_v<float>;
inline constexpr float Deg2Rad = PI / 180.0f;
inline constexpr float Rad2Deg = 180.0f / PI;
inline constexpr float Infinity = std::numeric_limits<float>::infinity();

/// The smallest number above 0.
inline constexpr float Epsilon = std::numeric_limits<float>::denorm_min();

/// With `min` above `max`, all that lies below `min` becomes `min`, and the rest `max`.
template <class T>
constexpr T Clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return value < min ? min : value > max ? max : value;
}

/// Not a number stays what it is.
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }

/// `t` is clamped to 0..1.
constexpr float Lerp(float a, float b, float t) { return a + (b - a) * Clamp01(t); }

/// Where `value` lies between `a` and `b`, clamped to 0..1; 0 when they are equal.
constexpr float InverseLerp(float a, float b, float value) {
    return a == b ? 0.0f : Clamp01((value - a) / (b - a));
}

/// `t` wrapped into 0..`length`, also from below 0.
inline float Repeat(float t, float length) {
    return Clamp(t - std::floor(t / length) * length, 0.0f, length);
}

/// For lists that one goes through by steps: after the last index comes the first, and before that
/// the last.
constexpr int WrapIndex(int index, int count) {
    if (index < 0) return count - 1;
    return index >= count ? 0 : index;
}

/// Runs from 0 to `length` and back as `t` grows.
inline float PingPong(float t, float length) {
    return length - std::abs(Repeat(t, length * 2.0f) - length);
}

/// Cuts the fraction off. Where a plain conversion is undefined, a value out of range gives the
/// nearest integer that there is, and not a number gives 0.
constexpr int ToInt(float value) {
    constexpr float limit = 2147483648.0f;
    if (value >= limit) return std::numeric_limits<int>::max();
    if (value < -limit) return std::numeric_limits<int>::min();
    return value == value ? static_cast<int>(value) : 0;
}

/// Halves go to the even neighbour; out of range as `ToInt`.
inline int RoundToInt(float value) { return ToInt(std::nearbyint(value)); }
inline int FloorToInt(float value) { return ToInt(std::floor(value)); }
inline int CeilToInt(float value) { return ToInt(std::ceil(value)); }

/// Smooth noise over the plane, 0..1 with a mean of 0.5, which it has at all whole coordinates.
/// The same point always gives the same value.
float PerlinNoise(float x, float y);

}  // namespace engine::Mathf
