#include "battle_view/battle_board_view.h"

#include "battle/actions/battle_action.h"
#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "battle_view/enemies/lane_marker.h"
#include "battle_view/enemies/unit_view.h"
#include "core/engine_utilities.h"
#include "data/rows/battle.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/volume/volume.h"
#include "progression/run_map/battle_target.h"

namespace game {

bool BattleBoardView::Init(const engine::Ref<engine::Transform>& interface,
                           const engine::Ref<engine::Camera>& camera) {
    frame_ = EngineUtilities::FindChild(interface, "Frame");
    if (!frame_) return false;
    lanes_.Init(interface);
    camera_ = camera;
    cameras_.Init(camera->transform(),
                  EngineUtilities::FindChildComponent<engine::Volume>(interface, "Flash"));
    started_ = Battle::Current()->events.Started.Connect([this] { PlaceCamera(); });
    return true;
}

void BattleBoardView::PlaceCamera() {
    auto& target = Battle::Current()->GetSurroundings().target;
    cameras_.PlaceCamera(target && target->TargetKind == BattleTarget::Kind::Boss);
    lanes_.FitTo(*camera_);
}

void BattleBoardView::Tick() {
    const float seconds = Battle::Current()->GetFrameTime();
    lanes_.Tick(seconds);
    cameras_.Update(seconds);
}

void BattleBoardView::SetVisible(bool isVisible) {
    EngineUtilities::SetActiveIfChanged(frame_, isVisible);
    lanes_.SetVisible(isVisible);
}

std::unique_ptr<UnitFigure> BattleBoardView::CreateFigure(UnitBase& unit) {
    std::unique_ptr<UnitFigure> figure = UnitView::Create(unit, cameras_);
    return figure ? std::move(figure) : BattlePicture::CreateFigure(unit);
}

void BattleBoardView::ShowWindUp(UnitBase& unit, float seconds, int windUp) {
    auto* marker = lanes_.GetMarker(unit);
    if (!marker) return;
    if (windUp) {
        marker->ShowWindup(seconds, windUp);
    } else {
        marker->HideWindup();
    }
}

void BattleBoardView::ShowPhase(UnitBase& unit, int phase) {
    if (auto* marker = lanes_.GetMarker(unit)) {
        marker->SetPhase(phase);
        marker->PlayPulseClip();
    }
}

void BattleBoardView::PlayPhaseBreak(UnitBase& unit) {
    if (auto* marker = lanes_.GetMarker(unit)) marker->PlayOutClip();
}

void BattleBoardView::PlayHit(const BattleAction& action, const TargetRef& target,
                              bool targetCasting) {
    if (!target.IsUnit()) return;
    auto& figure = target.Unit->Figure();
    figure.PlayEffect(action.Definition.hitEffectKey);
    if (targetCasting) figure.PlayEffect(action.Definition.interruptEffectKey);
}

void BattleBoardView::PlayDamageFlash(bool withShake) {
    if (withShake) cameras_.ShakeCamera();
}

}  // namespace game
