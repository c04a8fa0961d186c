#pragma once

#include "engine/graphics/volume/volume.h"
#include "rendering/image_effects/image_effect.h"

namespace game {

/// Makes the image effect `Static` flicker: sets its parameter `flicker` to a random value in each
/// frame. The volume's profile must contain the effect when this component starts, and override
/// `flicker`.
class VolumeParameterFlicker : public engine::Behaviour {
public:
    engine::Ref<engine::Volume> volume;

    static void Describe(engine::Type<VolumeParameterFlicker>& type);

private:
    void Start();
    void Update();

    engine::Ref<ImageEffect> component_;
};

}  // namespace game
