#pragma once

#include "data/localized_text.h"
#include "progression/stats/stat_channel.h"
#include "progression/stats/stat_diff.h"

namespace game {

class OwnedEntry;
class UnitStats;
struct ActionRow;
struct ArmourRow;
struct StatDelta;

// Texts for the sheets that describe characters and items. A value has the color of gain if its
// `difference` is above 0, and the color of loss if it is below 0.

LocalizedText IntValueText(int value, float difference = 0.0f);
/// Returns the value with at most two decimals.
LocalizedText FloatValueText(float value, float difference = 0.0f);

/// Returns a level, such as "Lv. 3".
LocalizedText LabelValueText(int level, float difference = 0.0f);
/// Returns a value and the value to reach, such as "2/3".
LocalizedText LevelOfMaxText(int level, int maximum, float difference = 0.0f);
/// Returns a speed in cells per second.
LocalizedText RateValueText(float speed, float difference = 0.0f);
/// Returns the recovery of hit points, in percent of the maximum per minute.
LocalizedText RecoveryValueText(float percent, float difference = 0.0f);
/// Returns the factor for experience points, such as "×1.5".
LocalizedText LearningValueText(float factor, float difference = 0.0f);
/// Returns the number that a `StatPane` shows for one of the seven stats of a character. For the
/// defence, this includes his hand items.
float GetShownStat(const UnitStats& stats, StatChannel channel);
/// Returns the text for a number from `GetShownStat`.
LocalizedText ShownStatText(StatChannel channel, float value, float difference = 0.0f);
/// Returns the time in seconds until an action can be used again.
LocalizedText EffectParamText(float cooldown, float difference = 0.0f);

/// Returns the name of an action as it is shown on a sheet. `nestedId` is the text id of the name.
LocalizedText NamedText(int nestedId);
/// Returns the name of this sub-kind of items. Only sub-kinds of hand items have names; for all
/// others, returns an empty text.
LocalizedText SubKindText(int subKind);

/// Returns the kinds of hand items that the wearer of this armour can use.
LocalizedText AllowedKindsText(const ArmourRow& armour);
/// Returns a description of what the armour does for its wearer; an empty text without armour.
LocalizedText StatSheetText(const UnitStats& stats, const StatDiff& diff = {});
/// Returns a description of what the item's action does for a character with these stats. `delta`
/// has the changes that are marked as gain or loss. `showsOldValue` adds the previous power and
/// healing, as in "50 → 60". Set it only if `delta` compares the same item before and after a
/// change.
LocalizedText EffectText(const UnitStats& stats, const OwnedEntry& entry, const ActionRow& action,
                         const StatDelta& delta, bool showsOldValue = false);

}  // namespace game
