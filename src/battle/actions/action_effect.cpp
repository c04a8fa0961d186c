#include "battle/actions/action_effect.h"

#include "battle/actions/battle_action.h"
#include "battle/battle.h"
#include "battle/board/target.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/character_figure.h"
#include "battle/party/player_character.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"

namespace game {

namespace {

using enum EffectCode::Number;

bool IsIn(int code, int first, int last) { return code >= first && code <= last; }

bool IsForCharacters(int code) {
    return code == ForCharacters || IsIn(code, FirstOtherForCharacters, LastForCharacters);
}

/// Returns whether the effect happens at once, instead of giving a status effect.
bool IsInstant(int code) {
    return code == Revive || code == FillGauge || code == HealShare || code == Cure;
}

}  // namespace

std::optional<ActionEffect> ActionEffect::TryCreate(int effectId) {
    auto* row = effectId ? DataTables::FindEffect(effectId) : nullptr;
    if (!row) return std::nullopt;
    return ActionEffect{row, row->passiveId ? DataTables::FindPassive(row->passiveId) : nullptr};
}

bool ActionEffect::IsRevive() const { return Definition->code == Revive; }
bool ActionEffect::IsNoTargeting() const { return Definition->code == NoTargeting; }
bool ActionEffect::IsSelfCode() const { return IsIn(Definition->code, FirstCall, LastCall); }

int ActionEffect::GetMoveCode() const {
    const int code = Definition->code;
    const bool moves = IsIn(code, StepLeft, SeekWoundedComrade) ||
                       IsIn(code, ChangeColumn, ToFrontRow) || IsIn(code, EnterLeft, FallBack);
    return moves ? code : 0;
}

std::shared_ptr<PassiveEffect> ActionEffect::ApplyPassive(
    const TargetRef& target, std::shared_ptr<CountdownTimer> timer) const {
    const int code = Definition->code;
    if (!Passive || IsInstant(code) || !target || target.IsDead()) return nullptr;
    if (code == ForUnits && !target.IsUnit()) return nullptr;
    if (IsForCharacters(code) && !target.IsPlayer()) return nullptr;
    // A status effect that only enemies or only characters can get always uses a normal countdown,
    // so ignore the caller's timer.
    if (code == ForUnits || IsForCharacters(code)) timer = nullptr;
    return target.GetStats().ApplyPassiveEffect(Passive->id, std::move(timer));
}

void ActionEffect::ApplyInstant(const TargetRef& target) const {
    if (!target.IsPlayer() || !IsInstant(Definition->code)) return;
    auto& character = *target.Player;
    if (character.IsDead() != IsRevive()) return;

    const float maxHp = static_cast<float>(character.GetMaxHp());
    switch (Definition->code) {
        case Revive: character.SetHpFraction(Definition->amount); break;
        case HealShare: character.Heal(maxHp * Definition->amount, DamageKind::Healing); break;
        case Cure: character.GetStats().RefreshCategoryEffects(false); break;
    }
    if (Passive) character.Figure().PlayEffect(Passive->effectKey);
    const bool gaveHp = Definition->code == Revive || Definition->code == HealShare;
    if (gaveHp) Battle::Current()->Picture().LogHealth(character);
}

void ActionEffect::RefillGauge() const {
    if (Definition->code == FillGauge) Battle::Current()->gauge.Add(Definition->amount * 100.0f);
}

void ActionEffect::CallReinforcements() const {
    if (!IsSelfCode() || !Definition->encounterId) return;
    UnitManager::Instance()->SetPendingWave(Definition->encounterId, Definition->levelRowId);
}

int ActionEffect::GetHpCost(const BattleAction& action) const {
    auto character = action.Owner ? action.Owner->AsPlayer() : nullptr;
    if (Definition->code != HpForPower || !character) return 0;
    return static_cast<int>(character->Hp * Definition->hpCost);
}

int ActionEffect::GetHpCostPower(int hpCost) const {
    if (Definition->code != HpForPower) return 0;
    return static_cast<int>(static_cast<float>(hpCost) * Definition->powerPerHp);
}

}  // namespace game
