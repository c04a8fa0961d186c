#pragma once

#include <optional>

#include "engine/math/bounds.h"
#include "engine/math/matrix.h"

namespace engine {

/// Where the points of a rectangle lie in the world: (x, y) at `origin + right * x + up * y`.
struct RectPlane {
    Vector3 origin;
    Vector3 right;
    Vector3 up;

    explicit RectPlane(const Matrix4x4& localToWorld);

    /// The point that the ray hits; nothing when the plane lies behind it or along it.
    std::optional<Vector2> Hit(const Ray& ray) const;
    /// The nearest point.
    Vector2 PointBelow(const Vector3& point) const;
    Vector3 At(Vector2 point) const { return origin + right * point.x + up * point.y; }
};

}  // namespace engine
