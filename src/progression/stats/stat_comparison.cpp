#include "progression/stats/stat_comparison.h"

#include "core/core_utilities.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"

namespace game {

namespace {

EntryPairRecord::Hand Hold(const OwnedEntry& entry, int variant) {
    auto* action = entry.GetAction(variant);
    return {entry, action ? action : DataTables::GetAction(0)};
}

/// Compares an item with an empty hand (`sign` 1), or an empty hand with any hand (`sign` -1). Only
/// the signs of the resulting values are meaningful, not their sizes.
StatDelta CompareWithNothing(int sign) {
    StatDelta delta;
    delta.LevelDelta = delta.PowerDelta = delta.CombinedPercentDelta = sign;
    delta.EffectValueDelta = static_cast<float>(sign);
    delta.HealingDelta = delta.ScaledAmountDelta = sign;
    return delta;
}

StatDelta Compare(const UnitStats& ourStats, const EntryPairRecord::Hand& ours,
                  const UnitStats& theirStats, const EntryPairRecord::Hand& theirs) {
    if (ours.Entry.IsEmpty()) return CompareWithNothing(-1);
    if (theirs.Entry.IsEmpty()) return CompareWithNothing(1);

    auto& a = *ours.Action;
    auto& b = *theirs.Action;
    StatDelta delta;
    delta.LevelDelta = ours.Entry.Level - theirs.Entry.Level;
    delta.PowerDelta = CoreUtilities::RoundNearlyInteger(a.power - b.power);
    delta.CombinedPercentDelta =
        ourStats.GetCombinedPercent(ours.Entry, a) - theirStats.GetCombinedPercent(theirs.Entry, b);
    delta.EffectValueDelta =
        ourStats.GetItemEffectValue(ours.Entry, a) - theirStats.GetItemEffectValue(theirs.Entry, b);
    delta.CastTimeDelta = b.castTime - a.castTime;
    delta.OwnerCooldownDelta = b.ownerCooldown - a.ownerCooldown;
    delta.ActionCooldownDelta = b.actionCooldown - a.actionCooldown;
    delta.HealingDelta = CoreUtilities::RoundNearlyInteger(a.healing - b.healing);
    delta.ScaledAmountDelta =
        ourStats.GetScaledAmount(ours.Entry, a) - theirStats.GetScaledAmount(theirs.Entry, b);
    return delta;
}

}  // namespace

EntryPairRecord::EntryPairRecord(UnitStats stats, const OwnedEntry& first, const OwnedEntry& second)
    : Stats(std::move(stats)),
      First(Hold(first, 0)),
      Second(first.IsTwoHanded() ? Hold(first, 1) : Hold(second, 0)) {}

StatComparison EntryPairRecord::CompareWith(const EntryPairRecord& other) const {
    return {Compare(Stats, First, other.Stats, other.First),
            Compare(Stats, Second, other.Stats, other.Second)};
}

}  // namespace game
