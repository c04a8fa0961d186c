#pragma once

#include "engine/graphics/renderer.h"

namespace engine {

/// Holds the mesh that the `MeshRenderer` beside it shows.
class MeshFilter : public Component {
public:
    const Ref<Mesh>& sharedMesh() const { return mesh_; }
    void SetSharedMesh(Ref<Mesh> mesh) { mesh_ = std::move(mesh); }

    /// A mesh of its own, to be changed here alone: the first call copies the shared one.
    Ref<Mesh> mesh();
    void SetMesh(Ref<Mesh> mesh);

    static void Describe(Type<MeshFilter>& type);

private:
    Ref<Mesh> mesh_;
    /// The mesh of its own, also while it holds another.
    Ref<Mesh> own_;
};

/// Shows the mesh of the `MeshFilter` beside it.
class MeshRenderer : public Renderer {
public:
    Mesh* shownMesh() const override;
    const char* defaultMaterial() const override { return "default"; }

    static void Describe(Type<MeshRenderer>& type);

private:
    mutable Ref<MeshFilter> filter_;
};

/// Shows a mesh without a `MeshFilter`: that of a living thing, which effects tell from others by
/// this.
class SkinnedMeshRenderer : public Renderer {
public:
    Ref<Mesh> sharedMesh;
    /// The bone that all others hang from; may be null.
    Ref<Transform> rootBone;

    Mesh* shownMesh() const override { return sharedMesh.Get(); }
    const char* defaultMaterial() const override { return "default"; }

    static void Describe(Type<SkinnedMeshRenderer>& type);
};

}  // namespace engine
