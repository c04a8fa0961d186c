#pragma once

#include "engine/graphics/light.h"
#include "engine/graphics/reflection_probe.h"

namespace game {

/// Has the probe beside it take new pictures whenever a light that shines from far away gets
/// brighter or darker. All shaders see them.
class ReflectionProbeRefresher : public engine::Behaviour {
public:
    static void Describe(engine::Type<ReflectionProbeRefresher>& type);

private:
    struct TrackedLight {
        engine::Ref<engine::Light> light;
        /// When the pictures were taken.
        float intensity;
    };

    void Start();
    void Update();
    void Refresh();
    void OnDestroy() { Destroy(cubeTexture_); }

    engine::Ref<engine::ReflectionProbe> probe_;
    engine::Ref<engine::RenderTexture> cubeTexture_;
    /// Those that were there at the start.
    std::vector<TrackedLight> lights_;
};

}  // namespace game
