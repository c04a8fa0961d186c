#pragma once

#include <array>
#include <cmath>
#include <vector>

#include "engine/math/bounds.h"
#include "engine/math/matrix.h"

namespace engine {

/// Projections from what stands before an eye to a picture: x, y and depth each from -1 to 1.
/// `degrees` is the whole angle from bottom to top, `aspect` is width by height.
Matrix4x4 Perspective(float degrees, float aspect, float near, float far);
Matrix4x4 Orthographic(float halfHeight, float aspect, float near, float far);

/// The part of the world that a picture shows.
class Frustum {
public:
    explicit Frustum(const Matrix4x4& worldToPicture);

    /// Corners of what the frustum and the box have in common; some may come several times.
    std::vector<Vector3> Cut(const Box& box) const;

    /// False only when nothing of the box is inside.
    bool Touches(const Bounds& box) const {
        const Vector3 reach = box.size / 2.0f;
        for (const Vector4& plane : planes_) {
            const float distance =
                plane.x * box.center.x + plane.y * box.center.y + plane.z * box.center.z + plane.w;
            const float inwards = std::abs(plane.x) * reach.x + std::abs(plane.y) * reach.y +
                                  std::abs(plane.z) * reach.z;
            if (distance + inwards < 0.0f) return false;
        }
        return true;
    }

private:
    /// A point inside gives no negative distance to any.
    std::array<Vector4, 6> planes_;
    /// In the order of `Box::corners`.
    std::array<Vector3, 8> corners_;
};

}  // namespace engine
