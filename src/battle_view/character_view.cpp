#include "battle_view/character_view.h"

#include "audio/sfx_request_queue.h"
#include "audio/sound_bank.h"
#include "battle/actions/battle_action.h"
#include "battle/party/player_character.h"
#include "battle_view/screen/slot_view.h"
#include "data/rows/items.h"
#include "engine/pointer/event_system.h"
#include "progression/state/character_model.h"
#include "progression/stats/passive_effect.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

CharacterView::CharacterView(PlayerCharacter& character,
                             const engine::Ref<engine::Transform>& board, SlotView& slot)
    : character_(character), slot_(slot), piece_(board, character) {}

void CharacterView::Update(float seconds) {
    piece_.Update(seconds);
    slot_.UpdateLinkLine(piece_.Root().Get());
}

void CharacterView::ShowStates() {
    slot_.effectIcons.Refresh(character_.GetStats(), armourEffects_);
}

void CharacterView::SetActive(bool isActive) {
    piece_.SetActive(isActive);
    slot_.SetActive(isActive);
}

void CharacterView::SetModel(const CharacterModel& model) {
    piece_.SetModel(model);
    slot_.SetPortraitByKey(model.Appearance->portraitKey);
    piece_.Plate().SetFace(slot_.GetPortrait());
}

void CharacterView::SetName(const std::string& name) { slot_.SetName(name); }
void CharacterView::SetGauge(int maxHp, int hp) { slot_.SetGauge(maxHp, hp); }
void CharacterView::SetExperience(int total) { slot_.SetExperience(total); }
void CharacterView::SetExperienceTarget(int total) { slot_.SetExperienceTarget(total); }

void CharacterView::SetActions(const BattleAction* first, const BattleAction* second) {
    const auto iconOf = [](const BattleAction* action) {
        return action ? action->GetIcon() : nullptr;
    };
    piece_.Plate().actionButtons.SetIcons({iconOf(first), iconOf(second)});
}

void CharacterView::RefreshActions() {
    const bool isReady =
        character_.IsAlive() && character_.CanAct() && !TutorialFlow::IsRestrictedStep();
    std::array<float, 2> rings{};
    std::array<float, 2> rested{1.0f, 1.0f};
    std::array<bool, 2> warnings{};
    std::array<bool, 2> usable{};
    for (int i : {0, 1}) {
        auto& action = character_.Actions[i];
        if (!action) continue;
        rested[i] = action->CooldownTimer.Progress();
        if (action->Pending) rings[i] = character_.CastGauge.Progress();
        warnings[i] = character_.IsAlive() && action->WouldHurtFriend();
        usable[i] =
            action->Pending || (isReady && rested[i] == 1.0f && !action->WouldReachNobody());
    }
    auto& buttons = piece_.Plate().actionButtons;
    buttons.SetFillAmounts(rested);
    buttons.SetRings(rings);
    buttons.SetWarnings(warnings);
    buttons.SetUsable(usable);
}

void CharacterView::SetLook(Look look) {
    piece_.SetLook(look);
    const bool isSelected = look == Look::Selected;
    if (isSelected && !slot_.IsSelected()) SfxRequestQueue::set_SlotSelectRequest(true);
    slot_.SetSelected(isSelected);
}

bool CharacterView::IsPointedAt() const {
    const auto events = engine::EventSystem::current();
    return events && (events->IsPointerOver(*piece_.Root()->gameObject()) ||
                      events->IsPointerOver(*slot_.Root()));
}

void CharacterView::MoveToCell(engine::Vector2Int from, engine::Vector2Int to, float seconds,
                               const engine::AnimationCurve* curve) {
    piece_.MoveToCell(from, to, seconds, curve);
    SfxRequestQueue::AddEntryRequest(SoundBank::get_StepSfx(), SfxRequestQueue::Pitch::Varied);
}

void CharacterView::ShowPress(int button, bool isAccepted) {
    piece_.Plate().actionButtons.PlayPress(button, isAccepted);
    if (isAccepted) SfxRequestQueue::AddEntryRequest(SoundBank::get_CursorSfx());
}

void CharacterView::ShowValue(int amount, DamageKind kind) {
    slot_.ShowValuePopup(amount, kind);
    piece_.Tag().Hide(kind);
}

void CharacterView::ShowChange(const std::string& what, bool isGain) {
    slot_.ShowChange(what, isGain);
}

void CharacterView::ShowFriendHit() {
    piece_.Plate().ShowFriendHit();
    SfxRequestQueue::AddEntryRequest(SoundBank::get_AllyHitSfx());
}

void CharacterView::SetArmourEffects(std::span<const std::shared_ptr<PassiveEffect>> effects) {
    armourEffects_.assign(effects.begin(), effects.end());
}

void CharacterView::AddPassiveVisual(const std::shared_ptr<PassiveEffect>& effect) {
    piece_.Visuals().AddPassive(effect->Definition);
}

void CharacterView::RemovePassiveVisual(const PassiveEffect& effect) {
    piece_.Visuals().RemovePassive(effect.Definition);
}

}  // namespace game
