#include "engine/graphics/line_renderer.h"

#include "engine/graphics/camera.h"
#include "engine/object/describe.h"

namespace engine {

namespace {

/// A cut across the line, from one edge to the other.
struct Cut {
    Vector3 center;
    /// To the edge of a line that is two units wide.
    Vector3 side;
    /// Its place along the line, from 0 to 1.
    float share;
};

/// Cuts through a line of distinct points. `sideOf` says how a piece of it lies at a point.
template <class SideOf>
std::vector<Cut> CutsAcross(std::span<const Vector3> points, SideOf sideOf) {
    std::vector<Cut> cuts;
    Vector3 before;
    float length = 0.0f;
    for (size_t i = 0; i < points.size(); ++i) {
        const bool isLast = i + 1 == points.size();
        const Vector3 way = isLast ? Vector3::zero : points[i + 1] - points[i];
        const Vector3 after = isLast ? before : sideOf(way, points[i]);
        const float along = i == 0 ? 1.0f : Vector3::Dot(before, after);
        if (along > -0.5f) {
            // The edges of both pieces meet in it.
            const Vector3 sum = i == 0 ? after : (before + after) / (1.0f + along);
            cuts.push_back({points[i], sum, length});
        } else {
            // They would meet farther outside than the line is wide.
            cuts.push_back({points[i], before, length});
            cuts.push_back({points[i], after, length});
        }
        before = after;
        length += way.magnitude();
    }
    for (Cut& cut : cuts) cut.share /= length;
    return cuts;
}

}  // namespace

void LineRenderer::SetPositionCount(int count) {
    positions_.resize(static_cast<size_t>(std::max(count, 0)));
}

void LineRenderer::SetPosition(int index, const Vector3& position) {
    if (index >= 0 && index < positionCount()) positions_[static_cast<size_t>(index)] = position;
}

void LineRenderer::SetPositions(std::span<const Vector3> positions) {
    std::copy_n(positions.begin(), std::min(positions.size(), positions_.size()),
                positions_.begin());
}

Mesh* LineRenderer::shownMesh() const { return mesh_.vertexCount() > 0 ? &mesh_ : nullptr; }

void LineRenderer::TurnTo(const Camera& camera) const {
    const Matrix4x4& place =
        useWorldSpace ? Matrix4x4::identity : transform()->localToWorldMatrix();
    std::vector<Vector3> points;
    for (const Vector3& position : positions_) {
        const Vector3 point = place.MultiplyPoint3x4(position);
        if (points.empty() || point != points.back()) points.push_back(point);
    }
    if (points.size() < 2) return mesh_.Clear();

    const Vector3 eye = camera.transform()->position();
    const Vector3 back = -camera.transform()->forward();
    const auto sideOf = [&](const Vector3& way, const Vector3& point) {
        return Vector3::Cross(way, camera.orthographic ? back : eye - point).normalized();
    };
    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<Color32> colors;
    for (const Cut& cut : CutsAcross(points, sideOf)) {
        const float width = Mathf::Lerp(startWidth, endWidth, cut.share) * widthMultiplier;
        const Vector3 side = cut.side * (width / 2.0f);
        vertices.insert(vertices.end(), {cut.center - side, cut.center + side});
        uvs.insert(uvs.end(), {{cut.share, 0.0f}, {cut.share, 1.0f}});
        colors.insert(colors.end(), 2,
                      static_cast<Color32>(Color::Lerp(startColor, endColor, cut.share)));
    }
    std::vector<int> triangles;
    for (int i = 0; i + 2 < static_cast<int>(vertices.size()); i += 2) {
        triangles.insert(triangles.end(), {i, i + 1, i + 3, i, i + 3, i + 2});
    }
    mesh_.SetVertices(std::move(vertices));
    mesh_.SetUv(std::move(uvs));
    mesh_.SetColors32(std::move(colors));
    mesh_.SetTriangles(std::move(triangles));
}

void LineRenderer::Describe(Type<LineRenderer>& type) {
    type.Base<Renderer>();
    type.Field("useWorldSpace", &LineRenderer::useWorldSpace);
    type.Field("positions", &LineRenderer::positions_);
    type.Field("startWidth", &LineRenderer::startWidth);
    type.Field("endWidth", &LineRenderer::endWidth);
    type.Field("widthMultiplier", &LineRenderer::widthMultiplier);
    type.Field("startColor", &LineRenderer::startColor);
    type.Field("endColor", &LineRenderer::endColor);
}

}  // namespace engine
