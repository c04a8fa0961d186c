#pragma once

#include "battle/battle_picture.h"
#include "battle_view/enemies/board_lane_layout.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

/// What one sees of the battles of a stage. The rules tell it what happens, and each of its parts
/// shows what is its own.
class BattleBoardView : public BattlePicture {
public:
    /// `interface` holds what lies on the screen. False when it lacks its child `Frame`.
    bool Init(const engine::Ref<engine::Transform>& interface);

    /// Once a frame while the stage runs, after the battle.
    void Tick();
    // At the start of a battle, and at its end.
    void Show() { SetVisible(true); }
    void Hide() { SetVisible(false); }

    // What the rules tell.

    void AddGauge(GaugeOwner& owner) override { lanes_.AddMarker(owner); }
    void UpdateGauge(GaugeOwner& owner) override { lanes_.RefreshMarker(owner); }
    void RemoveGauge(GaugeOwner& owner) override { lanes_.CloseMarker(owner); }
    void ShowWindUp(UnitBase& unit, float seconds, int windUp) override;
    void ShowPhase(UnitBase& unit, int phase) override;
    void PlayPhaseBreak(UnitBase& unit) override;

private:
    void SetVisible(bool isVisible);

    engine::Ref<engine::GameObject> frame_;
    BoardLaneLayout lanes_;
};

}  // namespace game
