#include "rendering/light_shadow_toggle.h"

#include "engine/scene/scene.h"

namespace game {

void LightShadowToggle::Collect(const engine::Scene& scene) {
    for (const auto& root : scene.GetRootGameObjects()) {
        for (const auto& light : root->GetComponentsInChildren<engine::Light>(true)) {
            lights_.push_back({light, light->shadows});
        }
    }
}

void LightShadowToggle::SetShadows(bool on) {
    for (const auto& [light, shadows] : lights_) {
        if (light) light->shadows = on ? shadows : engine::LightShadows::None;
    }
}

}  // namespace game
