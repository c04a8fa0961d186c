#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/physics/collider.h"

namespace engine {

/// The surface of a mesh, which can be hit from both sides. If the collider belongs to a
/// `Rigidbody`, it collides with other objects as the convex hull of the mesh.
class MeshCollider : public Collider {
public:
    MeshCollider();
    ~MeshCollider() override;

    /// Returns the collider's mesh. If none has been set when the component is activated, it takes
    /// the mesh of the `MeshFilter` on the same object.
    const Ref<Mesh>& sharedMesh() const { return mesh_; }
    /// Sets the mesh and copies its triangles. Call this again after the mesh has been changed.
    void SetSharedMesh(Ref<Mesh> mesh);

    static void Describe(Type<MeshCollider>& type);

private:
    struct Surface;

    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;

    void Show();

    Ref<Mesh> mesh_;
    /// Null if there is no mesh or it has no triangles.
    std::unique_ptr<Surface> surface_;
};

}  // namespace engine
