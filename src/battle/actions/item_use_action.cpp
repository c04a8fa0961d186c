#include "battle/actions/item_use_action.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "battle/actions/battle_action.h"
#include "battle/battle.h"
#include "data/rows/battle.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

ItemUseAction::ItemUseAction() { stats_.InitForItemUse(); }

ItemUseAction::~ItemUseAction() = default;

void ItemUseAction::Init() {
    auto& upgrades = GameState::get_Collection();
    auto* row = upgrades.GetItemActionRow();
    charges_ = maxCharges_ = row ? upgrades.GetItemCharges() : 0;
    action_ = nullptr;
    if (row) {
        SetAction(row->id);
    } else {
        Show();
    }
}

void ItemUseAction::SetAction(int actionId) {
    action_ = BattleAction::Create(engine::Ref<ItemUseAction>(this), actionId);
    Show();
}

void ItemUseAction::Show() const {
    Battle::Current()->Picture().ShowBattleItem(action_.get(), charges_, maxCharges_);
}

void ItemUseAction::Tick(float seconds) {
    if (!action_) return;
    action_->Tick(seconds);
    if (action_->CooldownTimer.justFinished) Battle::Current()->Picture().PlayBattleItemReady();
}

bool ItemUseAction::ConsumeOne() {
    if (TutorialFlow::IsRestrictedStep() || !HasUsableAction()) return false;
    if (charges_ < 1 || !action_->Trigger()) {
        AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
        return false;
    }
    --charges_;
    Battle::Current()->Picture().PlayBattleItemUsed(charges_);
    Show();
    return true;
}

bool ItemUseAction::HasUsableAction() const { return action_ && !action_->IsEmpty(); }

void ItemUseAction::ResetCooldown() {
    if (action_) action_->CooldownTimer.Reset();
}

void ItemUseAction::OnActionRun() {
    // Stop the cooldown after the last charge: the item can't be used again in this stage.
    if (charges_ < 1) action_->CooldownTimer.Stop();
}

const std::string& ItemUseAction::name() const {
    static const std::string name = "battle item";
    return name;
}

}  // namespace game
