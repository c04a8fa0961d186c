#include "rendering/geometry/extruded_mesh.h"

#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"
#include "rendering/geometry/bezier_path.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

void ShapeVertex::Describe(engine::Type<ShapeVertex>& type) {
    type.Field("point", &ShapeVertex::point);
    type.Field("normal", &ShapeVertex::normal);
    type.Field("u", &ShapeVertex::u);
}

void ExtrudedMesh::ResetToDefault() {
    shapeVertices = {{{0.0f, 0.5f}, {0.0f, 1.0f}, 0.0f},
                     {{1.0f, -0.5f}, {1.0f, -1.0f}, 0.33f},
                     {{-1.0f, -0.5f}, {-1.0f, -1.0f}, 0.66f}};
    MarkDirty();
}

void ExtrudedMesh::OnEnable() {
    GetComponent<engine::MeshFilter>()->SetMesh(&mesh_);
    path_ = GetComponent<BezierPath>();
    // The listeners aren't removed when the component is disabled. Remove them here, so that they
    // aren't added twice.
    for (auto* event : {&path_->NodesChanged, &path_->LengthChanged}) {
        event->RemoveListener(this, &ExtrudedMesh::MarkDirty);
        event->AddListener(this, &ExtrudedMesh::MarkDirty);
    }
}

void ExtrudedMesh::Update() {
    if (!isDirty_) return;
    isDirty_ = false;
    Build();
}

std::vector<PathPlacement> ExtrudedMesh::GetPlacements() const {
    std::vector<PathPlacement> placements;
    const auto end = static_cast<float>(path_->GetSegments().size());
    for (float t = 0.0f; t < end; t += 0.1f) {
        placements.push_back(
            {path_->PointAt(t), BezierSegment::RotationFromTangent(path_->TangentAt(t))});
    }
    return placements;
}

void ExtrudedMesh::Build() {
    const auto placements = GetPlacements();
    const auto corners = static_cast<int>(shapeVertices.size());
    const auto rings = static_cast<int>(placements.size());

    std::vector<Vector3> vertices;
    std::vector<Vector3> normals;
    std::vector<Vector2> uv;
    const size_t count = placements.size() * shapeVertices.size();
    vertices.reserve(count);
    normals.reserve(count);
    uv.reserve(count);
    for (int ring = 0; ring < rings; ++ring) {
        const PathPlacement& placement = placements[static_cast<size_t>(ring)];
        const float v = static_cast<float>(ring) / static_cast<float>(rings) * textureScale;
        for (const ShapeVertex& corner : shapeVertices) {
            vertices.push_back(placement.TransformPoint({corner.point.x, corner.point.y, 0.0f}));
            normals.push_back(
                placement.TransformDirection({corner.normal.x, corner.normal.y, 0.0f}));
            uv.push_back({corner.u, v});
        }
    }

    std::vector<int> triangles;
    triangles.reserve(count * 6);
    for (int ring = 0; ring + 1 < rings; ++ring) {
        for (int corner = 0; corner < corners; ++corner) {
            const int a = ring * corners + corner;
            const int b = corner + 1 < corners ? a + 1 : ring * corners;
            triangles.insert(triangles.end(), {b, a, a + corners, a + corners, b + corners, b});
        }
    }

    mesh_.SetVertices(std::move(vertices));
    mesh_.SetNormals(std::move(normals));
    mesh_.SetUv(std::move(uv));
    mesh_.SetTriangles(std::move(triangles));
}

void ExtrudedMesh::Describe(engine::Type<ExtrudedMesh>& type) {
    type.Base<Behaviour>();
    type.Needs<engine::MeshFilter>();
    type.Needs<BezierPath>();
    type.OnEnable(&ExtrudedMesh::OnEnable);
    type.OnUpdate(&ExtrudedMesh::Update);
    type.Field("shapeVertices", &ExtrudedMesh::shapeVertices);
    type.Field("textureScale", &ExtrudedMesh::textureScale);
}

}  // namespace game
