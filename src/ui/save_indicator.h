#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"
#include "ui/ui_panel.h"

namespace game {

/// Says for a moment that the game is being saved. Each scene in which that happens has one where
/// it covers nothing: `{prefab: ui/save_indicator}`.
class SaveIndicator : public engine::Behaviour {
public:
    /// All that there are say so, for `BalanceConfig::SaveIndicatorTime` from now on.
    static void ShowActive();

    static void Describe(engine::Type<SaveIndicator>& type);

private:
    void Awake();
    void Show();
    void Update();

    /// What the player sees of it.
    engine::Ref<engine::GameObject> content_;
    UiPanel panel_;
};

}  // namespace game
