#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/physics/collider.h"

namespace engine {

/// The surface of a mesh, touched from both sides. On a `Rigidbody` the mesh is a solid without
/// hollows.
class MeshCollider : public Collider {
public:
    MeshCollider();
    ~MeshCollider() override;

    /// When none is set, that of the `MeshFilter` beside it as it begins to run.
    const Ref<Mesh>& sharedMesh() const { return mesh_; }
    /// The mesh counts as it is now; set it again when it has changed.
    void SetSharedMesh(Ref<Mesh> mesh);

    static void Describe(Type<MeshCollider>& type);

private:
    struct Surface;

    Passage Pass(const Vector3& origin, const Vector3& direction) const override;
    float DistanceTo(const Vector3& point, const Vector3& extents) const override;
    std::unique_ptr<btCollisionShape> MakeShape(const Vector3& extents) const override;

    void Show();

    Ref<Mesh> mesh_;
    /// Null while there is nothing to touch.
    std::unique_ptr<Surface> surface_;
};

}  // namespace engine
