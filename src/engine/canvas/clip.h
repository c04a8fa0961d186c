#pragma once

#include <vector>

#include "engine/canvas/quads.h"
#include "engine/canvas/rect_plane.h"

namespace engine {

/// The part of the world in which something may show: what lies within some rectangles.
class Clip {
public:
    /// Everything, at first.
    Clip() = default;

    /// Leaves out what lies outside of this rectangle too.
    void Add(const RectPlane& plane, const Rect& rect);
    /// Leaves out what lies behind the plane through this point too.
    void Add(const Vector3& inwards, const Vector3& point) {
        edges_.push_back({inwards, Vector3::Dot(inwards, point)});
    }

    bool Contains(const Vector3& point) const;
    /// Adds the part of the quad that may show, as one or more quads.
    void Cut(const Quad& quad, std::vector<DrawVertex>& corners) const;

    bool operator==(const Clip&) const = default;

private:
    /// An edge: the distance of a point from it is above 0 on the side that may show.
    struct Edge {
        Vector3 inwards;
        float offset;

        float Distance(const Vector3& point) const { return Vector3::Dot(inwards, point) - offset; }
        bool operator==(const Edge&) const = default;
    };

    std::vector<Edge> edges_;
};

}  // namespace engine
