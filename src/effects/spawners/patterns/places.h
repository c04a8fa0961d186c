#pragma once

#include "engine/math/vector.h"

namespace engine {
class Transform;
}  // namespace engine

namespace game {

/// From -`range` to `range`.
float RandomSigned(float range);
/// A random place in a box around zero, from -`range` to `range`. Draws x, then y, then z.
engine::Vector3 RandomVector(const engine::Vector3& range);

/// The way from the middle of a flat circle to one of `count` places on it, counted from the
/// world's x axis towards z.
engine::Vector3 WayToCircle(int index, int count, float radius);

/// One of the places ahead of an object, so far from each other.
struct PlacesAhead {
    float spacing = 0.0f;
    /// How far they lie below it.
    float drop = 0.0f;
    /// A unit to the right and to the left in turn.
    bool alternateSides = false;

    engine::Vector3 At(int index, const engine::Transform& origin) const;
};

}  // namespace game
