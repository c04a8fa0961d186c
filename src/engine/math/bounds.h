#pragma once

#include <algorithm>

#include "engine/math/vector.h"

namespace engine {

/// A box along the axes.
struct Bounds {
    Vector3 center;
    Vector3 size;

    constexpr Vector3 min() const { return center - size / 2.0f; }
    constexpr Vector3 max() const { return center + size / 2.0f; }

    /// The surface belongs to the box.
    constexpr bool Contains(const Vector3& point) const {
        const Vector3 low = min();
        const Vector3 high = max();
        return point.x >= low.x && point.x <= high.x && point.y >= low.y && point.y <= high.y &&
               point.z >= low.z && point.z <= high.z;
    }

    /// Grows to reach the point.
    constexpr void Encapsulate(const Vector3& point) {
        const Vector3 low = min();
        const Vector3 high = max();
        const Vector3 newLow{std::min(low.x, point.x), std::min(low.y, point.y),
                             std::min(low.z, point.z)};
        const Vector3 newHigh{std::max(high.x, point.x), std::max(high.y, point.y),
                              std::max(high.z, point.z)};
        *this = {(newLow + newHigh) / 2.0f, newHigh - newLow};
    }
};

/// A line from `origin` along `direction`, which is of length 1.
struct Ray {
    Vector3 origin;
    Vector3 direction = Vector3::forward;

    constexpr Vector3 GetPoint(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
