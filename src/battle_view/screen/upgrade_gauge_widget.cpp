#include "battle_view/screen/upgrade_gauge_widget.h"

#include "assets/asset_registry.h"
#include "battle/party/formation.h"
#include "battle/party/player_roster.h"
#include "config/visual_config.h"
#include "core/engine_utilities.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "engine/canvas/image.h"
#include "progression/state/game_state.h"

namespace game {

void UpgradeGaugeWidget::Init(const engine::Ref<engine::Transform>& root) {
    root_ = root;
    icon_ = EngineUtilities::FindChildComponent<engine::Image>(root, "Icon");
    fill_ = EngineUtilities::FindChildComponent<engine::Image>(root, "Fill");
    root_->gameObject()->SetActive(false);
}

void UpgradeGaugeWidget::ShowAtBattleStart() {
    auto* formation = PlayerRoster::Instance()->Formation();
    root_->gameObject()->SetActive(formation);
    connections_.clear();
    if (!formation) return;
    const auto* upgrade = GameState::get_Collection().FindUnlockedByKind(UpgradeKind::Formation);
    const auto* row = DataTables::FindFormation(upgrade->GetCurrentRow()->formationId);
    icon_->SetSprite(AssetRegistry::GetAsset(row->iconKey));
    ShowRemaining(0.0f);
    connections_.push_back(formation->Formed.Connect([this] { ShowRemaining(1.0f); }));
    connections_.push_back(formation->TickEvent.Connect(
        [this](float remaining, float duration) { ShowRemaining(remaining / duration); }));
    connections_.push_back(formation->Ended.Connect([this] { ShowRemaining(0.0f); }));
}

void UpgradeGaugeWidget::ShowRemaining(float share) {
    fill_->SetFillAmount(share);
    icon_->SetColor(share > 0.0f ? VisualConfig::get_TagColor() : VisualConfig::get_TagDeadColor());
}

}  // namespace game
