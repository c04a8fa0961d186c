#include "engine/canvas/clip.h"

namespace engine {

namespace {

DrawVertex Between(const DrawVertex& a, const DrawVertex& b, float share) {
    const auto mix = [share](const auto& from, const auto& to) {
        return from + (to - from) * share;
    };
    return {mix(a.position, b.position), static_cast<Color32>(Color::Lerp(a.color, b.color, share)),
            mix(a.uv, b.uv)};
}

}  // namespace

void Clip::Add(const RectPlane& plane, const Rect& rect) {
    const Vector3 low = plane.At({rect.x, rect.y});
    const Vector3 high = plane.At({rect.xMax(), rect.yMax()});
    Add(plane.right, low);
    Add(plane.up, low);
    Add(-plane.right, high);
    Add(-plane.up, high);
}

bool Clip::Contains(const Vector3& point) const {
    return std::all_of(edges_.begin(), edges_.end(),
                       [&](const Edge& edge) { return edge.Distance(point) >= 0.0f; });
}

void Clip::Cut(const Quad& quad, std::vector<DrawVertex>& corners) const {
    const auto isInside = [this](const DrawVertex& corner) { return Contains(corner.position); };
    if (std::all_of(quad.begin(), quad.end(), isInside)) {
        corners.insert(corners.end(), quad.begin(), quad.end());
        return;
    }
    std::vector<DrawVertex> shape(quad.begin(), quad.end());
    std::vector<DrawVertex> rest;
    for (const Edge& edge : edges_) {
        rest.clear();
        for (size_t i = 0; i < shape.size(); ++i) {
            const DrawVertex& here = shape[i];
            const DrawVertex& next = shape[(i + 1) % shape.size()];
            const float distance = edge.Distance(here.position);
            const float nextDistance = edge.Distance(next.position);
            if (distance >= 0.0f) rest.push_back(here);
            if ((distance >= 0.0f) != (nextDistance >= 0.0f)) {
                rest.push_back(Between(here, next, distance / (distance - nextDistance)));
            }
        }
        std::swap(shape, rest);
    }
    // Divide the polygon into quads that share its first corner. If only a triangle remains for the
    // last quad, repeat the triangle's last corner.
    for (size_t i = 1; i + 1 < shape.size(); i += 2) {
        const DrawVertex& last = shape[std::min(i + 2, shape.size() - 1)];
        corners.insert(corners.end(), {shape[0], shape[i], shape[i + 1], last});
    }
}

}  // namespace engine
