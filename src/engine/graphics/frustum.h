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

/// A box that grows around what is added. Without anything in it, `low` is above `high`.
struct Box {
    Vector3 low = Vector3::one * Mathf::Infinity;
    Vector3 high = Vector3::one * -Mathf::Infinity;

    void Add(const Vector3& point) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y), std::min(low.z, point.z)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y), std::max(high.z, point.z)};
    }
    void Add(const Bounds& bounds) {
        Add(bounds.min());
        Add(bounds.max());
    }
    bool isEmpty() const { return low.x > high.x; }

    std::array<Vector3, 8> corners() const {
        std::array<Vector3, 8> corners;
        for (size_t i = 0; i < 8; ++i) {
            corners[i] = {i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z};
        }
        return corners;
    }
};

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
