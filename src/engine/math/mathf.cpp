#include "engine/math/mathf.h"

#include <cstdint>

namespace engine::Mathf {

namespace {

/// What the lattice point's random slope, a unit vector, adds at a distance of (dx, dy).
float Slope(std::uint32_t x, std::uint32_t y, float dx, float dy) {
    auto hash = x * 0x9e3779b1u ^ y * 0x85ebca77u;
    hash = (hash ^ hash >> 15) * 0x2c1b3c6du;
    hash ^= hash >> 13;

    constexpr float diagonal = std::numbers::sqrt2_v<float> / 2.0f;
    switch (hash & 7u) {
        case 0:
            return dx;
        case 1:
            return -dx;
        case 2:
            return dy;
        case 3:
            return -dy;
        case 4:
            return (dx + dy) * diagonal;
        case 5:
            return (dx - dy) * diagonal;
        case 6:
            return (dy - dx) * diagonal;
        default:
            return (-dx - dy) * diagonal;
    }
}

/// 0..1 with no slope and no bend at both ends, so that the cells join without a seam.
float Fade(float t) { return t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f); }

}  // namespace

float PerlinNoise(float x, float y) {
    if (!std::isfinite(x) || !std::isfinite(y)) return 0.5f;

    // Unsigned steps: the neighbour of the last column is the first one.
    const auto column = static_cast<std::uint32_t>(FloorToInt(x));
    const auto row = static_cast<std::uint32_t>(FloorToInt(y));
    const float dx = x - std::floor(x);
    const float dy = y - std::floor(y);

    const float u = Fade(dx);
    const float near = Lerp(Slope(column, row, dx, dy), Slope(column + 1, row, dx - 1.0f, dy), u);
    const float far = Lerp(Slope(column, row + 1, dx, dy - 1.0f),
                           Slope(column + 1, row + 1, dx - 1.0f, dy - 1.0f), u);

    // Unit slopes reach half a diagonal at most, in the middle of a cell.
    return Clamp01(0.5f + Lerp(near, far, Fade(dy)) / std::numbers::sqrt2_v<float>);
}

}  // namespace engine::Mathf
