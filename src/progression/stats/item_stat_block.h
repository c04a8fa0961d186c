#pragma once

#include <memory>
#include <vector>

#include "progression/stats/passive_effect.h"

namespace game {

struct ArmourRow;

/// Armour at a level: what it does for who wears it, and what he may hold in his hands.
class ItemStatBlock {
public:
    /// Null when there is no such armour. Level 0 is that of a new one.
    static std::unique_ptr<ItemStatBlock> Create(int armourId, int level);

    void SetLevel(int level);

    /// Of hand items that its wearer may hold.
    static bool AllowsSubKind(const ArmourRow& row, int subKind);

    /// All its effects together.
    float GetFactor(StatChannel channel) const;
    /// In percent, from 0.
    int GetPercent(StatChannel channel) const;
    /// In cells a second, from 0.
    float GetSpeedDisplay() const;
    /// What it adds to the hit points that a sheet shows.
    int GetMaxHpPercent() const;
    /// By the hits that its perk counted.
    float GetMaxHpFactor() const;
    bool Pierces() const;
    bool PreventsActing() const;

    /// Null when it has no such perk.
    PassiveEffect* FindEffect(Perk perk) const;
    /// What it is worth at this level; 0 without it.
    float GetPerk(Perk perk) const;
    /// The first one, which the sheet tells of; null when it has none.
    PassiveEffect* GetFirstEffect() const;

    const ArmourRow& Row;
    std::vector<std::shared_ptr<PassiveEffect>> Effects;
    int Level = 1;

private:
    explicit ItemStatBlock(const ArmourRow& row);
};

}  // namespace game
