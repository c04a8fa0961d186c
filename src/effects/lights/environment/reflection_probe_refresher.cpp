#include "effects/lights/environment/reflection_probe_refresher.h"

#include "effects/lights/names.h"
#include "engine/graphics/assets/shader.h"
#include "engine/object/describe.h"

namespace game {

using engine::Light;

void ReflectionProbeRefresher::Start() {
    for (const auto& light : FindObjectsOfType<Light>()) {
        if (light->lightType != engine::LightType::Directional) continue;
        lights_.push_back({light, light->intensity});
    }
    probe_ = GetComponent<engine::ReflectionProbe>();
    cubeTexture_ = engine::ReflectionProbe::CreateTexture(probe_->resolution);
    Refresh();
}

void ReflectionProbeRefresher::Refresh() {
    probe_->RenderProbe(cubeTexture_);
    // Set the texture after each rendering, since other code may have replaced it.
    engine::Shader::globals().SetTexture(EffectProperties::Surroundings, cubeTexture_);
}

void ReflectionProbeRefresher::Update() {
    bool hasChanged = false;
    for (auto& [light, intensity] : lights_) {
        if (!light || std::abs(light->intensity - intensity) <= 0.001f) continue;
        intensity = light->intensity;
        hasChanged = true;
    }
    if (hasChanged) Refresh();
}

void ReflectionProbeRefresher::Describe(engine::Type<ReflectionProbeRefresher>& type) {
    type.Base<Behaviour>();
    type.Needs<engine::ReflectionProbe>();
    type.OnStart(&ReflectionProbeRefresher::Start);
    type.OnUpdate(&ReflectionProbeRefresher::Update);
    type.OnDestroy(&ReflectionProbeRefresher::OnDestroy);
}

}  // namespace game
