#pragma once

#include <memory>
#include <optional>

namespace game {

class BattleAction;
class CountdownTimer;
class PassiveEffect;
class TargetRef;
struct EffectRow;
struct PassiveRow;

/// What an action does beside damage and healing, by the code of its row.
class ActionEffect {
public:
    /// Nothing for 0 and for a row that isn't there.
    static std::optional<ActionEffect> TryCreate(int effectId);

    bool IsRevive() const;
    bool IsNoTargeting() const;
    /// Calls other units.
    bool IsSelfCode() const;
    /// The `EffectCode`; 0 when it doesn't move its owner.
    int GetMoveCode() const;

    /// Brings its state to the target: null when it has none, or the target isn't of the kind that
    /// it is for. A timer that is given rules how long the state lasts.
    std::shared_ptr<PassiveEffect> ApplyPassive(const TargetRef& target,
                                                std::shared_ptr<CountdownTimer> timer = {}) const;
    /// Raises, heals or cures a character.
    void ApplyInstant(const TargetRef& target) const;
    /// Once an action, whomever it reached.
    void RefillGauge() const;
    void CallReinforcements() const;

    /// The hit points that a character pays for his action, and the power that he gets for them.
    int GetHpCost(const BattleAction& action) const;
    int GetHpCostPower(int hpCost) const;

    const EffectRow* Definition;
    /// Null when it brings none.
    const PassiveRow* Passive;
};

}  // namespace game
