#pragma once

#include <array>
#include <cmath>
#include <vector>

#include "engine/math/bounds.h"
#include "engine/math/matrix.h"

namespace engine {

/// Returns the projection matrix of a perspective camera. It maps everything visible to a range of
/// -1 to 1 for x, y and depth. `degrees` is the vertical field of view, `aspect` is width divided
/// by height.
Matrix4x4 Perspective(float degrees, float aspect, float near, float far);
/// Returns the projection matrix of a camera without perspective. `halfHeight` is half the visible
/// height, in world units.
Matrix4x4 Orthographic(float halfHeight, float aspect, float near, float far);

/// The part of the world that a camera sees, or that a light or projector illuminates.
class Frustum {
public:
    explicit Frustum(const Matrix4x4& worldToPicture);

    /// Returns the corners of the part of `box` that is inside the frustum. The same corner can
    /// occur several times.
    std::vector<Vector3> Cut(const Box& box) const;

    /// Returns whether the box may be visible. This is a fast test, which also returns true for
    /// some boxes outside of the frustum.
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
    /// Planes of the six faces. Their normals point inwards.
    std::array<Vector4, 6> planes_;
    /// Corners of the frustum in world space, in the order of `Box::corners`.
    std::array<Vector3, 8> corners_;
};

}  // namespace engine
