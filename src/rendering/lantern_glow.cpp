#include "rendering/lantern_glow.h"

#include <algorithm>
#include <cmath>

#include "core/core_utilities.h"
#include "engine/canvas/image.h"
#include "engine/graphics/light.h"
#include "engine/graphics/renderer.h"

namespace game {

void LanternGlow::Add(const engine::Ref<engine::Transform>& root, float darkest) {
    shown_ = -1;
    const auto add = [&](const auto& component, auto shine) {
        parts_.push_back({darkest, [component, shine](float share) {
                              if (component) shine(share);
                          }});
    };
    for (auto& light : root->GetComponentsInChildren<engine::Light>(true)) {
        // Change the color, not the intensity: an animation clip sets the intensity to make the
        // light flicker.
        add(light, [light, full = light->color](float share) {
            light->color = CoreUtilities::ScaleColor(full, share);
        });
    }
    for (auto& image : root->GetComponentsInChildren<engine::Image>(true)) {
        add(image, [image, full = image->color()](float share) {
            image->SetColor(CoreUtilities::ScaleColor(full, share));
        });
    }
    for (auto& renderer : root->GetComponentsInChildren<engine::Renderer>(true)) {
        static const engine::PropertyName emission = "emission";
        const auto& materials = renderer->sharedMaterials();
        for (int i = 0; i < static_cast<int>(materials.size()); ++i) {
            if (!materials[i] || !materials[i]->Find(emission)) continue;
            add(renderer, [renderer, i, full = materials[i]->GetColor(emission)](float share) {
                engine::MaterialPropertyBlock block;
                renderer->GetPropertyBlock(block, i);
                block.SetColor(emission, CoreUtilities::ScaleColor(full, share));
                renderer->SetPropertyBlock(block, i);
            });
        }
    }
}

void LanternGlow::Show(float fullness) {
    constexpr float fadesBelow = 0.5f;
    constexpr int steps = 64;
    const float light = std::clamp(fullness / fadesBelow, 0.0f, 1.0f);
    const int shown = static_cast<int>(std::lround(light * steps));
    if (std::exchange(shown_, shown) == shown) return;
    for (auto& part : parts_) part.shine(std::lerp(part.darkest, 1.0f, light));
}

}  // namespace game
