#include "rendering/geometry/shape_mesh.h"

#include <algorithm>
#include <cassert>
#include <optional>

#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"
#include "rendering/geometry/bezier_segment.h"

namespace game {

using engine::Quaternion;
using engine::Vector3;

void ShapeMesh::Awake() { GetComponent<engine::MeshFilter>()->SetMesh(&result_); }

void ShapeMesh::OnDestroy() { curveChanged_ = {}; }

template <class V>
void ShapeMesh::Set(V& value, V newValue, bool rebuild) {
    value = std::move(newValue);
    if (rebuild) Rebuild();
}

void ShapeMesh::SetSource(engine::Ref<engine::Mesh> source, bool rebuild) {
    Set(source_, std::move(source), rebuild);
}
void ShapeMesh::SetCurve(std::shared_ptr<BezierSegment> curve, bool rebuild) {
    assert(curve && "a mesh is bent along some curve");
    curveChanged_ = curve->Changed.Connect([this] { Rebuild(); });
    Set(curve_, std::move(curve), rebuild);
}
void ShapeMesh::SetRotation(const Quaternion& rotation, bool rebuild) {
    Set(rotation_, rotation, rebuild);
}
void ShapeMesh::SetTranslation(const Vector3& translation, bool rebuild) {
    Set(translation_, translation, rebuild);
}
void ShapeMesh::SetStartScale(float scale, bool rebuild) { Set(startScale_, scale, rebuild); }
void ShapeMesh::SetEndScale(float scale, bool rebuild) { Set(endScale_, scale, rebuild); }
void ShapeMesh::SetStartRoll(float roll, bool rebuild) { Set(startRoll_, roll, rebuild); }
void ShapeMesh::SetEndRoll(float roll, bool rebuild) { Set(endRoll_, roll, rebuild); }

void ShapeMesh::Rebuild() {
    if (!source_ || !curve_) return;

    std::vector<Vector3> vertices = source_->vertices();
    float minX = engine::Mathf::Infinity;
    float maxX = -engine::Mathf::Infinity;
    for (Vector3& vertex : vertices) {
        vertex = rotation_ * vertex + translation_;
        minX = std::min(minX, vertex.x);
        maxX = std::max(maxX, vertex.x);
    }

    /// Where one place of the source's x axis comes to lie, with all that is round it.
    struct Cut {
        float x;
        Vector3 middle;
        Quaternion turn;
        float scale;
    };
    const Quaternion ahead = Quaternion::Euler(0.0f, -90.0f, 0.0f);
    const auto cutAt = [&](float x) {
        const float rate = (x - minX) / (maxX - minX);
        const ArcSample sample = curve_->SampleAtDistance(curve_->Length() * rate);
        const float roll = startRoll_ + (endRoll_ - startRoll_) * rate;
        return Cut{x, sample.position,
                   BezierSegment::RotationFromTangent(sample.tangent) * ahead *
                       Quaternion::AngleAxis(roll, Vector3::right),
                   startScale_ + (endScale_ - startScale_) * rate};
    };

    std::vector<Vector3> normals = source_->normals();
    std::optional<Cut> cut;
    for (size_t i = 0; i < vertices.size(); ++i) {
        Vector3& vertex = vertices[i];
        // Neighbours often lie on one cut.
        if (!cut || cut->x != vertex.x) cut = cutAt(vertex.x);
        vertex = cut->middle + cut->turn * (Vector3{0.0f, vertex.y, vertex.z} * cut->scale);
        if (!normals.empty()) normals[i] = cut->turn * (rotation_ * normals[i]);
    }

    // One material shows all parts.
    std::vector<int> triangles;
    for (int part = 0; part < source_->subMeshCount(); ++part) {
        const auto& more = source_->GetTriangles(part);
        triangles.insert(triangles.end(), more.begin(), more.end());
    }
    result_.SetVertices(std::move(vertices));
    result_.SetNormals(std::move(normals));
    result_.SetUv(source_->uv());
    result_.SetColors32(source_->colors32());
    result_.SetTriangles(std::move(triangles));
}

void ShapeMesh::Describe(engine::Type<ShapeMesh>& type) {
    type.Needs<engine::MeshFilter>();
    type.OnAwake(&ShapeMesh::Awake);
    type.OnDestroy(&ShapeMesh::OnDestroy);
}

}  // namespace game
