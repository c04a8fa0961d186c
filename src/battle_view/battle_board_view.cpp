#include "battle_view/battle_board_view.h"

#include "battle/battle.h"
#include "battle/enemies/unit_base.h"
#include "battle_view/enemies/lane_marker.h"
#include "core/engine_utilities.h"

namespace game {

bool BattleBoardView::Init(const engine::Ref<engine::Transform>& interface) {
    frame_ = EngineUtilities::FindChild(interface, "Frame");
    if (!frame_) return false;
    lanes_.Init(interface);
    return true;
}

void BattleBoardView::Tick() {
    const float seconds = Battle::Current()->GetFrameTime();
    lanes_.Tick(seconds);
}

void BattleBoardView::SetVisible(bool isVisible) {
    EngineUtilities::SetActiveIfChanged(frame_, isVisible);
    lanes_.SetVisible(isVisible);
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

}  // namespace game
