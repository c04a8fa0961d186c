#pragma once

#include "engine/graphics/light.h"
#include "engine/graphics/reflection_probe.h"

namespace game {

/// Renders its object's reflection probe at the start, and again whenever the intensity of a
/// directional light changes. The image is passed to all shaders as
/// `EffectProperties::Surroundings`.
class ReflectionProbeRefresher : public engine::Behaviour {
public:
    static void Describe(engine::Type<ReflectionProbeRefresher>& type);

private:
    struct TrackedLight {
        engine::Ref<engine::Light> light;
        /// The light's intensity when the probe was last rendered.
        float intensity;
    };

    void Start();
    void Update();
    void Refresh();
    void OnDestroy() { Destroy(cubeTexture_); }

    engine::Ref<engine::ReflectionProbe> probe_;
    engine::Ref<engine::RenderTexture> cubeTexture_;
    /// The directional lights on objects that were active when this component started. Other lights
    /// are ignored.
    std::vector<TrackedLight> lights_;
};

}  // namespace game
