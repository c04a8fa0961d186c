#include "battle_view/effects/camera_effects.h"

#include "config/balance_config.h"
#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "engine/graphics/volume/volume.h"
#include "services/options/game_options.h"

namespace game {

void CameraEffects::Init(const engine::Ref<engine::Transform>& camera,
                         const engine::Ref<engine::Volume>& flash) {
    camera_ = camera;
    flash_ = flash;
    shake_.Bind(camera_);
}

void CameraEffects::PlaceCamera(bool isForLarge) {
    camera_->SetLocalPosition(isForLarge ? VisualConfig::get_BossCameraPosition()
                                         : VisualConfig::get_BattleCameraPosition());
    camera_->SetLocalEulerAngles(isForLarge ? VisualConfig::get_BossCameraAngles()
                                            : VisualConfig::get_BattleCameraAngles());
    shake_.Bind(camera_);
}

void CameraEffects::ShakeCamera() {
    if (!GameOptions::Current().general.screenShake) return;
    shake_.Restart(BalanceConfig::get_HitShakeTime(), BalanceConfig::get_HitShakeInterval(),
                   BalanceConfig::get_HitShakeAmplitude());
}

void CameraEffects::FlashOnce() { flashTimer_.Start(0.15f); }

void CameraEffects::Update(float seconds) {
    shake_.Update(seconds);
    flashTimer_.Tick(seconds);
    if (!flash_) return;
    EngineUtilities::SetActiveIfChanged(flash_->gameObject(), flashTimer_.IsRunning());
    flash_->weight = flashTimer_.GetRemainingFraction();
}

}  // namespace game
