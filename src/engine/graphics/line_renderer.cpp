#include "engine/graphics/line_renderer.h"

#include "engine/graphics/ribbon.h"
#include "engine/object/describe.h"

namespace engine {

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
    std::vector<Vector3> points(positions_.size());
    std::ranges::transform(positions_, points.begin(), [&](const Vector3& position) {
        return place.MultiplyPoint3x4(position);
    });
    Ribbons line;
    line.Add(points,
             {startWidth * widthMultiplier, endWidth * widthMultiplier, startColor, endColor},
             camera);
    if (line.triangles.empty()) return mesh_.Clear();
    mesh_.SetVertices(std::move(line.vertices));
    mesh_.SetUv(std::move(line.uvs));
    mesh_.SetColors32(std::move(line.colors));
    mesh_.SetTriangles(std::move(line.triangles));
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
