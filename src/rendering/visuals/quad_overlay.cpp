#include "rendering/visuals/quad_overlay.h"

#include "engine/graphics/passes/graphics.h"
#include "engine/object/describe.h"

namespace game {

using engine::Asset;
using engine::Matrix4x4;
using engine::Vector3;

static const engine::PropertyName visibility = "visibility";

void QuadOverlay::Start() {
    const auto shader = engine::Shader::Find("quad_overlay");
    if (!shader) return;
    material_ = Asset::Create<engine::Material>(shader);
    mesh_ = Asset::Create<engine::Mesh>();
    mesh_->SetVertices({{-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}});
    mesh_->SetColors32(
        {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 255, 255}});
    mesh_->SetUv({{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    mesh_->SetTriangles({0, 3, 2, 0, 2, 1});
}

void QuadOverlay::Update() {
    if (!shown || !material_) return;
    material_->SetFloat(visibility, 1.0f - fade_);
    // The shader ignores this matrix and covers the whole image. But a camera skips meshes outside
    // its view, and the infinite size prevents that.
    const auto everywhere = Matrix4x4::TRS(Vector3::zero, engine::Quaternion::identity,
                                           Vector3::one * engine::Mathf::Infinity);
    engine::Graphics::DrawMesh(mesh_, everywhere, material_, 0);
}

void QuadOverlay::OnDestroy() {
    Destroy(mesh_);
    Destroy(material_);
}

void QuadOverlay::Describe(engine::Type<QuadOverlay>& type) {
    type.Base<Behaviour>();
    type.Field("shown", &QuadOverlay::shown);
    type.OnStart(&QuadOverlay::Start);
    type.OnUpdate(&QuadOverlay::Update);
    type.OnDestroy(&QuadOverlay::OnDestroy);
    type.Method("SetFade", &QuadOverlay::SetFade);
}

}  // namespace game
