#include "rendering/geometry/shape_mesh.h"

#include <algorithm>
#include <cassert>

#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"
#include "engine/physics/mesh_collider.h"
#include "rendering/geometry/bezier_segment.h"

namespace game {

using engine::Quaternion;
using engine::Vector3;

namespace {

/// The directions that the axes of the source mesh have at one point of the curve, after the mesh
/// was bent.
struct BentAxes {
    Vector3 x, y, z;

    /// `roll` is in degrees.
    BentAxes(const Vector3& tangent, float roll) : x(tangent) {
        // This has the same result as `RotationFromTangent`, but is faster: a mesh may have a
        // hundred thousand vertices.
        Vector3 right = Vector3::Cross(Vector3::up, tangent).normalized();
        Vector3 up = Vector3::Cross(tangent, right);
        if (right.Equals(Vector3::zero)) {
            const Quaternion rotation = BezierSegment::RotationFromTangent(tangent);
            right = rotation * Vector3::right;
            up = rotation * Vector3::up;
        }
        const float angle = roll * engine::Mathf::Deg2Rad;
        y = up * std::cos(angle) - right * std::sin(angle);
        z = up * -std::sin(angle) - right * std::cos(angle);
    }
};

/// Returns the triangles of all submeshes in one list, because the result has a single material.
std::vector<int> TrianglesOfAllParts(const engine::Mesh& mesh) {
    std::vector<int> triangles;
    for (int part = 0; part < mesh.subMeshCount(); ++part) {
        const auto& more = mesh.GetTriangles(part);
        triangles.insert(triangles.end(), more.begin(), more.end());
    }
    return triangles;
}

}  // namespace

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
    assert(curve && "a shape mesh needs a curve, but the one passed is null");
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

    std::vector<Vector3> normals = source_->normals();
    for (size_t i = 0; i < vertices.size(); ++i) {
        Vector3& vertex = vertices[i];
        const float rate = (vertex.x - minX) / (maxX - minX);
        const ArcSample sample = curve_->SampleAtDistance(curve_->Length() * rate);

        const BentAxes axes(sample.tangent, startRoll_ + (endRoll_ - startRoll_) * rate);
        const float scale = startScale_ + (endScale_ - startScale_) * rate;
        vertex = sample.position + (axes.y * vertex.y + axes.z * vertex.z) * scale;
        if (normals.empty()) continue;
        const Vector3 normal = rotation_ * normals[i];
        normals[i] = axes.x * normal.x + axes.y * normal.y + axes.z * normal.z;
    }

    result_.SetVertices(std::move(vertices));
    result_.SetNormals(std::move(normals));
    result_.SetUv(source_->uv());
    result_.SetColors32(source_->colors32());
    result_.SetTriangles(TrianglesOfAllParts(*source_));
    if (const auto collider = GetComponent<engine::MeshCollider>()) {
        collider->SetSharedMesh(&result_);
    }
}

void ShapeMesh::Describe(engine::Type<ShapeMesh>& type) {
    type.Needs<engine::MeshFilter>();
    type.OnAwake(&ShapeMesh::Awake);
    type.OnDestroy(&ShapeMesh::OnDestroy);
}

}  // namespace game
