#include "effects/lights/colour/effect_fade_controller.h"

#include "effects/lights/colour/light_curve.h"
#include "effects/lights/colour/overlay_material.h"
#include "effects/lights/particles/lightning_bolt.h"
#include "engine/base/time.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"

namespace game {

using engine::Color;
using engine::GameObject;
using engine::Light;
using engine::Material;
using engine::MinMaxCurve;
using engine::ParticleSystem;
using engine::Ref;
using engine::Renderer;

namespace {

bool Fades(const Ref<Material>& material) {
    return material && material->name().find("fading") != std::string::npos;
}

/// Curves stay as they are.
MinMaxCurve Scaled(const MinMaxCurve& value, float factor) {
    switch (value.mode) {
        case MinMaxCurve::Mode::Constant: return value.constantMax * factor;
        case MinMaxCurve::Mode::TwoConstants:
            return {value.constantMin * factor, value.constantMax * factor};
        default: return value;
    }
}

/// What it looks like from outside: a living thing's own skin, if it has one.
Ref<Renderer> SurfaceOf(const GameObject& target) {
    if (const auto skin = target.GetComponentInChildren<engine::SkinnedMeshRenderer>()) return skin;
    return target.GetComponentInChildren<engine::MeshRenderer>();
}

}  // namespace

void EffectFadeController::OnEnable() {
    fadeIn = true;
    fadeValue_ = previousFadeValue_ = 0.0f;
    if (hasStarted_) AddOverlay();
}

void EffectFadeController::Start() {
    hasStarted_ = true;
    transform()->SetLocalPosition(engine::Vector3::zero);
    transform()->SetLocalRotation(engine::Quaternion::identity);
    ScaleToTarget();
    AddOverlay();
}

void EffectFadeController::OnDisable() {
    for (const auto& [renderer, materials] : savedMaterials_) {
        if (renderer) renderer->SetMaterials(materials);
    }
    savedMaterials_.clear();
}

void EffectFadeController::SetTarget(Ref<GameObject> newTarget) {
    if (!newTarget) return;
    target = newTarget;
    ScaleToTarget();
    AddOverlay();
}

void EffectFadeController::SetHue(float hue) {
    if (target) HsvColor::SetHue(target, hue);
}

void EffectFadeController::Update() {
    const float step = fadeDuration > 0.0f ? engine::Time::deltaTime() / fadeDuration : 1.0f;
    fadeValue_ = engine::Mathf::Clamp01(fadeValue_ + (fadeIn ? step : -step));
    // Once more in the frame in which it reaches an end.
    if (fadeValue_ != previousFadeValue_) Apply();
    previousFadeValue_ = fadeValue_;

    if (tintColor == lastTintColor_) return;
    lastTintColor_ = tintColor;
    SetTint(tintColor);
}

void EffectFadeController::Apply() {
    FadeMaterials(*gameObject());
    if (target) FadeMaterials(*target);
    for (const auto& curve : GetComponentsInChildren<LightCurve>(true)) curve->SetEnabled(fadeIn);
    for (const auto& bolt : GetComponentsInChildren<LightningBolt>()) bolt->emitting = fadeIn;
    for (const auto& system : GetComponentsInChildren<ParticleSystem>(true)) {
        if (fadeIn && system->isStopped()) system->Play();
        if (!fadeIn) system->Stop();
    }
    if (fadeIn) return;
    for (const auto& light : GetComponentsInChildren<Light>(true)) {
        const auto curve = light->GetComponent<LightCurve>();
        light->intensity = (curve ? curve->intensityMultiplier : 1.0f) * fadeValue_;
    }
}

void EffectFadeController::FadeMaterials(const GameObject& root) {
    const auto& names = HsvColor::colorProperties;
    for (const auto& renderer : root.GetComponentsInChildren<Renderer>(true)) {
        if (std::ranges::none_of(renderer->sharedMaterials(), Fades)) continue;
        for (const auto& material : renderer->materials()) {
            if (!Fades(material)) continue;
            const auto [full, isNew] = fullAlphas_.try_emplace(material);
            for (size_t i = 0; i < names.size(); ++i) {
                if (!material->HasProperty(names[i])) continue;
                if (isNew) full->second[i] = material->GetColor(names[i]).a;
                HsvColor::SetMaterialAlpha(*material, names[i], full->second[i] * fadeValue_);
            }
        }
    }
}

void EffectFadeController::ScaleToTarget() {
    if (!target) return;
    const auto surface = SurfaceOf(*target);
    float size = sizeScale;
    if (surface) {
        const float scale = surface->transform()->lossyScale().magnitude();
        if (scale > 0.0f) size *= surface->bounds().size.magnitude() / scale;
    }
    for (const auto& system : GetComponentsInChildren<ParticleSystem>(true)) {
        auto& main = system->main;
        const auto& [startSize, startSpeed] =
            particleValues_.try_emplace(system, ParticleValues{main.startSize, main.startSpeed})
                .first->second;
        main.startSize = Scaled(startSize, size);
        main.startSpeed = Scaled(startSpeed, size);
        if (surface && system->shape.enabled) {
            system->shape.shapeType = engine::ParticleSystemShapeType::MeshRenderer;
            system->shape.renderer = surface;
        }
        system->Clear(false);
    }
    if (!surface) return;
    for (const auto& light : GetComponentsInChildren<Light>()) {
        light->transform()->SetPosition(surface->bounds().center);
    }
}

void EffectFadeController::AddOverlay() {
    const auto overlay = GetComponentInChildren<OverlayMaterial>();
    if (!overlay || !target) return;
    const Ref<Renderer> renderers[] = {
        target->GetComponentInChildren<engine::MeshRenderer>(),
        target->GetComponentInChildren<engine::SkinnedMeshRenderer>()};
    for (const auto& renderer : renderers) {
        if (!renderer) continue;
        const auto [saved, isNew] = savedMaterials_.try_emplace(renderer);
        if (isNew) {
            // The overlay of another effect gives way, and doesn't come back.
            saved->second = renderer->sharedMaterials();
            std::erase_if(saved->second, Fades);
        }
        Materials shown;
        if (!overlay->replaceAll) shown = saved->second;
        shown.push_back(overlay->material);
        renderer->SetMaterials(std::move(shown));
    }
}

void OverlayMaterial::Describe(engine::Type<OverlayMaterial>& type) {
    type.Base<Behaviour>();
    type.Field("material", &OverlayMaterial::material);
    type.Field("replaceAll", &OverlayMaterial::replaceAll);
}

void EffectFadeController::Describe(engine::Type<EffectFadeController>& type) {
    type.Base<Behaviour>();
    type.Field("target", &EffectFadeController::target);
    type.Field("sizeScale", &EffectFadeController::sizeScale);
    type.Field("tintColor", &EffectFadeController::tintColor);
    type.Field("fadeIn", &EffectFadeController::fadeIn);
    type.Field("fadeDuration", &EffectFadeController::fadeDuration);
    type.Animated<&EffectFadeController::fadeIn>("fadeIn");
    type.OnEnable(&EffectFadeController::OnEnable);
    type.OnStart(&EffectFadeController::Start);
    type.OnUpdate(&EffectFadeController::Update);
    type.OnDisable(&EffectFadeController::OnDisable);
}

}  // namespace game
