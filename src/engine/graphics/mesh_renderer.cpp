#include "engine/graphics/mesh_renderer.h"

#include "engine/graphics/assets/mesh.h"
#include "engine/object/describe.h"

namespace engine {

Ref<Mesh> MeshFilter::mesh() {
    if (mesh_ && mesh_ != own_) SetMesh(Object::Instantiate(mesh_));
    return mesh_;
}

void MeshFilter::SetMesh(Ref<Mesh> mesh) { mesh_ = own_ = std::move(mesh); }

void MeshFilter::Describe(Type<MeshFilter>& type) { type.Field("mesh", &MeshFilter::mesh_); }

Mesh* MeshRenderer::shownMesh() const {
    if (!filter_) filter_ = GetComponent<MeshFilter>();
    return filter_ ? filter_->sharedMesh().Get() : nullptr;
}

void MeshRenderer::Describe(Type<MeshRenderer>& type) { type.Base<Renderer>(); }

void SkinnedMeshRenderer::Describe(Type<SkinnedMeshRenderer>& type) {
    type.Base<Renderer>();
    type.Field("mesh", &SkinnedMeshRenderer::sharedMesh);
    type.Field("rootBone", &SkinnedMeshRenderer::rootBone);
}

}  // namespace engine
