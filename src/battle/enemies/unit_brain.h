#pragma once

#include <array>
#include <memory>

#include "battle/enemies/attack_routine.h"

namespace game {

/// Decides for an enemy unit, by the row in which it stands and by whether it rages.
class UnitBrain {
public:
    /// That of a boss for a boss.
    static std::unique_ptr<UnitBrain> Create(const engine::Ref<UnitBase>& owner);

    explicit UnitBrain(const engine::Ref<UnitBase>& owner) : owner_(owner) {}
    virtual ~UnitBrain() = default;

    /// Once a frame, while the unit lives and its figure isn't busy.
    void Update(float seconds);

    struct Damage {
        int newHp = 0;
        /// What the numbers over it say.
        int amount = 0;
        bool isShown = true;
    };
    /// May change what a blow does.
    virtual void OnDamaged(Damage& damage);

    // By which of its routines it goes from now on.

    void Enrage() { isEnraged_ = true; }
    void SetNormalMode() { isEnraged_ = false; }

    /// All that it may ever do, each action once.
    std::vector<int> CollectActionIds() const;

protected:
    virtual void SelectRoutine();
    /// Any may be null.
    virtual std::vector<const AttackRoutine*> GetRoutines() const;

    const engine::Ref<UnitBase> owner_;
    /// Null when it does nothing.
    AttackRoutine* current_ = nullptr;

private:
    /// By row from the front, first for a calm unit. Any may be null.
    std::array<std::unique_ptr<AttackRoutine>, 6> routines_;
    bool isEnraged_ = false;
};

}  // namespace game
