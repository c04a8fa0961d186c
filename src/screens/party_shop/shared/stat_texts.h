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

// What sheets say. A number that another sheet has higher or lower is in the color of gain or loss:
// of the difference, only the sign counts.

LocalizedText IntValueText(int value, float difference = 0.0f);
/// Two decimals at most.
LocalizedText FloatValueText(float value, float difference = 0.0f);

/// A level.
LocalizedText LabelValueText(int level, float difference = 0.0f);
LocalizedText LevelOfMaxText(int level, int maximum, float difference = 0.0f);
/// Cells in a second.
LocalizedText RateValueText(float speed, float difference = 0.0f);
/// Percent in a minute.
LocalizedText RecoveryValueText(float percent, float difference = 0.0f);
LocalizedText LearningValueText(float factor, float difference = 0.0f);
/// What somebody has of one of the first seven channels, in its measure. What the hands hold wards
/// off blows, too.
float GetShownStat(const UnitStats& stats, StatChannel channel);
LocalizedText ShownStatText(StatChannel channel, float value, float difference = 0.0f);
/// Seconds until an action can be used again.
LocalizedText EffectParamText(float cooldown, float difference = 0.0f);

/// What an action is called.
LocalizedText NamedText(int nestedId);
/// What kind of hand item it is; nothing for any other sub-kind.
LocalizedText SubKindText(int subKind);

/// The kinds of hand items that somebody in this armour may hold.
LocalizedText AllowedKindsText(const ArmourRow& armour);
/// What the armour does for who wears it.
LocalizedText StatSheetText(const UnitStats& stats, const StatDiff& diff = {});
/// What these stats do with an action of the item. Where the difference is to the same thing as it
/// is now, its power and healing can be told with what they were before.
LocalizedText EffectText(const UnitStats& stats, const OwnedEntry& entry, const ActionRow& action,
                         const StatDelta& delta, bool tellsBefore = false);

}  // namespace game
