#include "battle/actions/perk_hooks.h"

#include <algorithm>

#include "battle/actions/action_owner.h"
#include "battle/battle_statistics.h"
#include "battle/board/board_grid.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/character_figure.h"
#include "battle/party/player_character.h"
#include "config/perks.h"
#include "data/rows/battle.h"

namespace game {

namespace {

/// Calls `run` for each effect of the owner's armour, if the owner is a character with armour. Not
/// every effect is a perk.
template <class Run>
void ForEachPerk(ActionOwner& owner, Run run) {
    auto character = owner.AsPlayer();
    auto* armour = character ? character->GetStats().Armour() : nullptr;
    if (!armour) return;
    for (auto effect : armour->Effects) run(*character, *effect);
}

/// Gives a fighter a status effect that lasts for `seconds` instead of its normal duration.
void ApplyFor(UnitStats& stats, int passiveId, float seconds) {
    stats.ApplyPassiveEffect(passiveId, {},
                             [seconds](PassiveEffect& effect) { effect.LastFor(seconds); });
}

/// Returns whether the fighter has this status effect and it will last for more than `seconds`.
bool HasForLonger(const UnitStats& stats, int passiveId, float seconds) {
    return std::ranges::any_of(stats.Passives(), [&](auto& entry) {
        return entry.second->Id() == passiveId && entry.second->Timer->Remaining() > seconds;
    });
}

/// Calls `run` for each living character on the cells directly to the left and right of
/// `character`.
template <class Run>
void ForEachNeighbour(const PlayerCharacter& character, Run run) {
    for (int x : {-1, 1}) {
        const auto cell = character.Cell;
        auto neighbour = BoardGrid::GetTargetAt({cell.x + x, cell.y}, false);
        if (neighbour.IsPlayer()) run(*neighbour.Player);
    }
}

void HealByPerk(PlayerCharacter& character, float amount) {
    character.Heal(amount, DamageKind::Healing);
    character.Figure().PlayHeal();
}

}  // namespace

void OnHitDealt(ActionOwner& owner, const TargetRef& target, const HitDealt& hit) {
    const bool isAlive = target && !target.IsDead();
    const bool interruptedUnit = hit.interrupted && target.IsUnit();
    ForEachPerk(owner, [&](PlayerCharacter& character, PassiveEffect& perk) {
        if (!perk.IsActive()) return;
        const float value = perk.GetLevelValue();
        if (perk.Is(Perk::LifeSteal) && hit.damage >= 1 && (isAlive || hit.killed)) {
            if (target.IsUnit() && target.Unit->RefusesEffects()) return;
            HealByPerk(character, static_cast<float>(character.GetMaxHp()) * value);
        } else if (perk.Is(Perk::Chill) && hit.damage > 0 && hit.isMagical && isAlive) {
            ApplyFor(target.GetStats(), PerkStates::Chilled, value);
        } else if (perk.Is(Perk::Momentum) && interruptedUnit) {
            ApplyFor(character.GetStats(), PerkStates::Momentum, value);
        } else if (perk.Is(Perk::Shaken) && interruptedUnit && isAlive) {
            ApplyFor(target.GetStats(), PerkStates::Shaken, value);
            ApplyFor(target.GetStats(), PerkStates::Slowed, value);
        } else if (perk.Is(Perk::Kill) && target.IsUnit() && hit.killed) {
            ++perk.Stacks;
        }
    });
}

void OnDamageTaken(PlayerCharacter& character, ActionOwner& attacker, int unguardedDamage) {
    ForEachPerk(character, [&](PlayerCharacter&, PassiveEffect& perk) {
        if (perk.Is(Perk::HitTaken)) ++perk.Stacks;
        auto unit = attacker.AsUnit();
        if (!perk.Is(Perk::WardReflection) || !unit || !character.GetStats().IsImmune()) return;
        const int damage =
            static_cast<int>(perk.GetLevelValue() * static_cast<float>(unguardedDamage));
        unit->TakeDamage(damage, DamageKind::Hit);
        BattleStatistics::AddDamageDealt(damage);
    });
}

void OnHealGiven(ActionOwner& owner, const TargetRef& target, int amount) {
    ForEachPerk(owner, [&](PlayerCharacter& character, PassiveEffect& perk) {
        if (!perk.Is(Perk::NeighbourShare) || !perk.IsActive() || !owner.IsSame(target)) return;
        const int share = static_cast<int>(perk.GetLevelValue() * static_cast<float>(amount));
        ForEachNeighbour(character, [share](PlayerCharacter& other) { HealByPerk(other, share); });
    });
}

void OnStatusApplied(ActionOwner& owner, const TargetRef& target, PassiveEffect& applied) {
    ForEachPerk(owner, [&](PlayerCharacter& character, PassiveEffect& perk) {
        if (!perk.IsActive()) return;
        const float value = perk.GetLevelValue();
        if (perk.Is(Perk::LongAfflictions)) {
            const bool isAffliction =
                applied.IsBurning() || applied.IsPoison() || applied.PreventsActing();
            if (isAffliction) applied.Timer->AddDurationFraction(value);
        } else if (perk.Is(Perk::NeighbourShare) && owner.IsSame(target)) {
            const int id = applied.Id();
            const float seconds = value * applied.Definition.duration;
            ForEachNeighbour(character, [&](PlayerCharacter& other) {
                if (HasForLonger(other.GetStats(), id, seconds)) return;
                ApplyFor(other.GetStats(), id, seconds);
            });
        }
    });
}

void OnDownTick(PlayerCharacter& character) {
    ForEachPerk(character, [](PlayerCharacter& fallen, PassiveEffect& perk) {
        if (!perk.Is(Perk::Revival) || perk.Charges < 1 || fallen.IsAlive()) return;
        --perk.Charges;
        fallen.ReviveAt(perk.GetLevelValue());
        fallen.Figure().PlayHeal();
        fallen.GetStats().NotifyPassives(true);
    });
}

float GetSituationalBonus(ActionOwner& owner, const TargetRef& target, bool isMagical) {
    float bonus = 0.0f;
    ForEachPerk(owner, [&](PlayerCharacter& character, PassiveEffect& perk) {
        const float value = perk.GetLevelValue();
        if (perk.Is(Perk::AfflictedTarget) && target) {
            auto& stats = target.GetStats();
            const bool isAfflicted =
                stats.PreventsActing() || stats.IsBurning() || stats.IsPoisoned();
            if (isAfflicted) bonus += value;
        } else if (perk.Is(Perk::Outnumbered)) {
            const auto units = UnitManager::Instance()->GetAllUnits();
            bonus += value * static_cast<float>(std::count_if(
                                 units.begin(), units.end(), [](auto& u) { return !u->IsDead(); }));
        } else if (perk.Is(Perk::Kill)) {
            bonus += character.GetStats().GetStatBonus(isMagical) / 100.0f;
        } else if (perk.Is(Perk::Wounded)) {
            bonus += character.GetStats().GetMissingHpBonus() / 100.0f;
        }
    });
    return bonus;
}

}  // namespace game
