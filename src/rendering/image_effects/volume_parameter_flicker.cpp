#include "rendering/image_effects/volume_parameter_flicker.h"

#include "engine/math/random.h"

namespace game {

void VolumeParameterFlicker::Start() {
    if (!volume) return;
    component_ = ImageEffect::In(*volume->profile(), "Static");
    if (component_) component_->active = true;
}

void VolumeParameterFlicker::Update() {
    if (!volume || !component_) return;
    // The parameter `flicker` clamps values below -1 to -1, which gives the darkest image. So about
    // a quarter of all frames are equally dark.
    component_->Get<float>("flicker").SetValue(engine::Random::Range(-2.0f, 2.0f));
}

void VolumeParameterFlicker::Describe(engine::Type<VolumeParameterFlicker>& type) {
    type.Base<Behaviour>();
    type.Field("volume", &VolumeParameterFlicker::volume);
    type.OnStart(&VolumeParameterFlicker::Start);
    type.OnUpdate(&VolumeParameterFlicker::Update);
}

}  // namespace game
