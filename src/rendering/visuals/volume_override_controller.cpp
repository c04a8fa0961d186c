#include "rendering/visuals/volume_override_controller.h"

#include "engine/object/describe.h"
#include "rendering/image_effects/screen_effect.h"

namespace game {

void VolumeOverrideController::Start() {
    if (!volume) return;
    const auto profile = volume->profile();
    screenEffect_ = profile->TryGet<ScreenEffectVolume>();
    gain_ = profile->TryGet<engine::LiftGammaGain>();
}

void VolumeOverrideController::SetRush(float strength) {
    if (!screenEffect_) return;
    screenEffect_->rush.Override(strength > 0.0f ? 1.0f : 0.0f);
    if (strength > 0.0f) screenEffect_->rushStrength.Override(strength);
}

void VolumeOverrideController::SetGreyness(float greyness) {
    if (screenEffect_) screenEffect_->greyness.Override(greyness);
}

void VolumeOverrideController::SetBrightness(float brightness) {
    if (gain_) gain_->gain.Override({1.0f, 1.0f, 1.0f, brightness});
}

void VolumeOverrideController::Describe(engine::Type<VolumeOverrideController>& type) {
    type.Base<Singleton>();
    type.Field("volume", &VolumeOverrideController::volume);
    type.OnStart(&VolumeOverrideController::Start);
    type.Method("SetRush", &VolumeOverrideController::SetRush);
    type.Method("SetGreyness", &VolumeOverrideController::SetGreyness);
    type.Method("SetBrightness", &VolumeOverrideController::SetBrightness);
}

}  // namespace game
