#include "rendering/geometry/segment_mesh_spawner.h"

#include "engine/base/format.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"
#include "engine/physics/mesh_collider.h"
#include "rendering/geometry/bezier_path.h"
#include "rendering/geometry/shape_mesh.h"

namespace game {

using engine::GameObject;

void SegmentMeshSpawner::OnEnable() {
    path_ = GetComponent<BezierPath>();
    // The listener isn't removed when the component is disabled. Remove it here, so that it isn't
    // added twice.
    path_->NodesChanged.RemoveListener(this, &SegmentMeshSpawner::MarkDirty);
    path_->NodesChanged.AddListener(this, &SegmentMeshSpawner::MarkDirty);
}

void SegmentMeshSpawner::Update() {
    if (!isDirty_) return;
    isDirty_ = false;
    Generate();
}

void SegmentMeshSpawner::Generate() {
    // Destroy the old children immediately, or they would be drawn together with the new ones in
    // this frame.
    for (const auto& child : generated_) engine::Object::DestroyImmediate(child);
    generated_.clear();

    for (const auto& segment : path_->GetSegments()) {
        const auto child = GameObject::Create<engine::MeshFilter, engine::MeshRenderer, ShapeMesh,
                                              engine::MeshCollider>(
            engine::Format("Segment{0}", generated_.size()));
        generated_.push_back(child);
        child->transform()->SetParent(transform(), false);
        child->GetComponent<engine::MeshRenderer>()->SetMaterial(material);
        const auto shape = child->GetComponent<ShapeMesh>();
        shape->SetSource(mesh, false);
        shape->SetRotation(engine::Quaternion::Euler(rotation), false);
        shape->SetCurve(segment, false);
        shape->SetStartScale(scale, false);
        shape->SetEndScale(scale, true);
    }
}

void SegmentMeshSpawner::Describe(engine::Type<SegmentMeshSpawner>& type) {
    type.Base<Behaviour>();
    type.Needs<BezierPath>();
    type.OnEnable(&SegmentMeshSpawner::OnEnable);
    type.OnUpdate(&SegmentMeshSpawner::Update);
    type.Field("mesh", &SegmentMeshSpawner::mesh);
    type.Field("material", &SegmentMeshSpawner::material);
    type.Field("rotation", &SegmentMeshSpawner::rotation);
    type.Field("scale", &SegmentMeshSpawner::scale);
    // When the object is copied, its children are copied, too. The copied component needs this list
    // to find these children and replace them.
    type.Field("generated", &SegmentMeshSpawner::generated_);
}

}  // namespace game
