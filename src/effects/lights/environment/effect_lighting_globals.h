#pragma once

#include <vector>

#include "engine/graphics/assets/texture.h"
#include "engine/graphics/light.h"

namespace game {

/// Tells shaders that do their own lighting of the lights around its object, anew in each frame.
/// `include/effect_light.glsl` reads it.
class EffectLightingGlobals : public engine::Behaviour {
public:
    /// Shaders get no more than these: first those that shine from far away, then the nearest.
    static constexpr int maxLights = 10;

    /// 256 pixels from the light to the end of its range.
    static engine::Ref<engine::Texture2D> CreateFalloffTexture();

    static void Describe(engine::Type<EffectLightingGlobals>& type);

private:
    void OnEnable();
    void OnDisable();
    void OnDestroy() { Destroy(falloffTexture_); }
    void Refresh();
    /// Those that shine now, each once.
    std::vector<const engine::Light*> CollectLights() const;

    engine::Ref<engine::Texture2D> falloffTexture_;
    /// What the scene had when this was switched on. Later ones count below its root.
    std::vector<engine::Ref<engine::Light>> sceneLights_;
};

}  // namespace game
