#include "input/stick_directions.h"

#include <array>
#include <span>

namespace game {

using engine::Vector2;

namespace {

const std::array<Vector2, 8> directions = {
    Vector2::left,
    Vector2::right,
    Vector2::up,
    Vector2::down,
    Vector2(-1.0f, 1.0f).normalized(),
    Vector2(-1.0f, -1.0f).normalized(),
    Vector2(1.0f, 1.0f).normalized(),
    Vector2(1.0f, -1.0f).normalized(),
};

int FindNearest(std::span<const Vector2> among, Vector2 way) {
    if (way == Vector2::zero) return -1;
    int nearest = 0;
    for (int i = 1; i < static_cast<int>(among.size()); ++i) {
        // If two directions are equally near, take the later one: in `directions`, diagonals are
        // last.
        if (Vector2::Dot(among[i], way) >= Vector2::Dot(among[nearest], way)) nearest = i;
    }
    return nearest;
}

}  // namespace

int StickDirections::Find8(Vector2 way) { return FindNearest(directions, way); }

Vector2 StickDirections::Snap8(Vector2 way) {
    const int nearest = Find8(way);
    return nearest < 0 ? Vector2::zero : directions[nearest];
}

Vector2 StickDirections::Snap4(Vector2 way) {
    const int nearest = FindNearest(std::span(directions).first(4), way);
    return nearest < 0 ? Vector2::zero : directions[nearest];
}

}  // namespace game
