#pragma once

#include <vector>

#include "engine/animation/animation.h"
#include "engine/graphics/assets/material.h"
#include "engine/graphics/light.h"
#include "engine/graphics/reflection_probe.h"
#include "engine/graphics/volume/volume.h"

namespace game {

/// Gives a landscape one of four looks, and switches its weather, its lamps and the camera's
/// effects. All materials are changed for everybody who shows them.
class EnvironmentPresets : public engine::Behaviour {
public:
    /// One for each layer of a preset.
    std::vector<engine::Ref<engine::Material>> layerMaterials;
    engine::Ref<engine::Material> environmentMaterial;
    /// What else the weather covers.
    std::vector<engine::Ref<engine::Material>> levelMaterials;

    /// Its lights and animations are the lamps. The `AudioSource` beside this component is heard
    /// with them, and this material shines.
    engine::Ref<engine::GameObject> ambienceRoot;
    engine::Ref<engine::Material> emissiveMaterial;

    engine::Ref<engine::Behaviour> toggleTarget;
    std::vector<engine::Ref<engine::VolumeProfile>> profiles;

    /// 0 to 3.
    void Apply(int index);
    /// The weather, from 0, none, to 3. The next look has its own again.
    void SetIntensityLevel(int level);
    /// How much of it lies on `levelMaterials`: a little more than on the layers.
    void SetLevelMaterials(float layerCover);
    /// The lamps.
    void SetAmbience(bool on);
    void SetToggle(bool on);
    /// What the main camera's `Volume` shows.
    void SetProfile(int index);

    static void Describe(engine::Type<EnvironmentPresets>& type);

private:
    /// Somebody may ask for a look before this has started.
    void SetUp();

    bool isSetUp_ = false;
    std::vector<engine::Ref<engine::ReflectionProbe>> reflectionProbes_;
    std::vector<engine::Ref<engine::Light>> ambienceLights_;
    std::vector<engine::Ref<engine::Animation>> ambienceAnimations_;
};

}  // namespace game
