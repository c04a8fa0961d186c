#include "rendering/clouds/light_volume.h"

#include "engine/content/resources.h"
#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/debug.h"
#include "engine/object/describe.h"

namespace game {

using namespace engine;

namespace {

const PropertyName innerRadiusId = "innerRadius";
const PropertyName outerRadiusId = "outerRadius";
const PropertyName colorId = "color";
const PropertyName intensityId = "intensity";

}  // namespace

void LightVolume::Awake() {
    material_ = std::make_unique<Material>(Shader::Find("clouds/light_volume"));
    sphere_ = GameObject::Create("Light volume");
    sphere_->hideFlags = HideFlags::HideAndDontSave;
    // The sphere is created in the active scene. Keep it if that scene is unloaded before this
    // component is destroyed.
    DontDestroyOnLoad(sphere_);
    sphere_->SetActive(false);
    sphere_->AddComponent<MeshFilter>()->SetSharedMesh(Resources::Load<Mesh>("sphere"));
    const auto renderer = sphere_->AddComponent<MeshRenderer>();
    renderer->shadowCastingMode = ShadowCastingMode::Off;
    renderer->SetMaterial(material_.get());
}

void LightVolume::Enable() {
    Update();
    sphere_->SetActive(true);
}

void LightVolume::Disable() {
    if (sphere_) sphere_->SetActive(false);
}

void LightVolume::Destroy() { Object::Destroy(sphere_); }

void LightVolume::Update() {
    sphere_->layer = gameObject()->layer;
    innerRadius = std::max(innerRadius, 0.0f);
    outerRadius = std::max(outerRadius, innerRadius);
    material_->SetFloat(innerRadiusId, innerRadius);
    material_->SetFloat(outerRadiusId, outerRadius);
    material_->Properties::SetColor(colorId, color);
    material_->SetFloat(intensityId, intensity);
    // Make the sphere a little larger than the light: its faces are flat, and would cut the light
    // off.
    const float size = outerRadius * 2.0f * 1.1f;
    sphere_->transform()->SetLocalScale({size, size, size});
    sphere_->transform()->SetPosition(transform()->position());
    if (!drawGizmo) return;
    Debug::DrawSphere(transform()->position(), innerRadius, {1.0f, 0.92f, 0.016f, 0.7f});
    Debug::DrawSphere(transform()->position(), outerRadius, {1.0f, 0.92f, 0.016f, 0.3f});
}

void LightVolume::Describe(Type<LightVolume>& type) {
    type.Base<Behaviour>();
    type.Field("innerRadius", &LightVolume::innerRadius);
    type.Field("outerRadius", &LightVolume::outerRadius);
    type.Field("color", &LightVolume::color);
    type.Field("intensity", &LightVolume::intensity);
    type.Field("drawGizmo", &LightVolume::drawGizmo);
    type.OnAwake(&LightVolume::Awake);
    type.OnEnable(&LightVolume::Enable);
    type.OnDisable(&LightVolume::Disable);
    type.OnDestroy(&LightVolume::Destroy);
    type.OnUpdate(&LightVolume::Update);
}

}  // namespace game
