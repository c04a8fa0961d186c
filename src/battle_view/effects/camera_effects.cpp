#include "battle_view/effects/camera_effects.h"

#include "config/balance_config.h"
#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "services/options/game_options.h"

namespace game {

void CameraEffects::Init(const engine::Ref<engine::Transform>& camera,
                         const engine::Ref<engine::GameObject>& flash) {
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

void CameraEffects::FlashOnce() {
    if (flash_) EngineUtilities::Reactivate(flash_);
}

}  // namespace game
