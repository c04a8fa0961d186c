#pragma once

#include <algorithm>
#include <array>

#include "engine/math/vector.h"

namespace engine {

/// An axis-aligned box.
struct Bounds {
    Vector3 center;
    Vector3 size;

    constexpr Vector3 min() const { return center - size / 2.0f; }
    constexpr Vector3 max() const { return center + size / 2.0f; }

    /// Returns whether the point is inside the box or on its surface.
    constexpr bool Contains(const Vector3& point) const {
        const Vector3 low = min();
        const Vector3 high = max();
        return point.x >= low.x && point.x <= high.x && point.y >= low.y && point.y <= high.y &&
               point.z >= low.z && point.z <= high.z;
    }
};

/// An axis-aligned box that grows to contain all added points and boxes. As long as it is empty,
/// `low` is greater than `high`.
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

/// A ray from `origin` along `direction`.
struct Ray {
    Vector3 origin;
    Vector3 direction = Vector3::forward;

    /// Returns the point at this distance from `origin`. `direction` must be a unit vector.
    constexpr Vector3 GetPoint(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
