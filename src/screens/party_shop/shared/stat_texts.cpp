#include "screens/party_shop/shared/stat_texts.h"

#include <algorithm>
#include <cmath>

#include "config/perks.h"
#include "core/core_utilities.h"
#include "data/game_constants.h"
#include "data/number_text.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "progression/stats/stat_comparison.h"

namespace game {

namespace {

LocalizedText FilledWith(int textId, std::string_view name, const LocalizedText& value) {
    return FilledText(textId, {{name, value}});
}

LocalizedText ChangedValueText(float value, float difference) {
    const auto now = FloatValueText(value, difference);
    if (difference == 0.0f) return now;
    return JoinedText({FloatValueText(value - difference), now}, " → ");
}

// These functions format the values of perks, which are the special effects of armour.
// `config/perks.inc` selects one of these functions for each perk.

LocalizedText Number(float value, float difference) { return FloatValueText(value, difference); }
LocalizedText Percentage(float value, float difference) {
    return FloatValueText(value * 100.0f, difference);
}
LocalizedText WholePercentage(float value, float difference) {
    return IntValueText(CoreUtilities::RoundNearlyInteger(value * 100.0f), difference);
}

/// Returns whether the armour changes any of its wearer's stats at its current level.
bool ChangesStats(const ItemStatBlock& armour) {
    for (int channel = 0; channel < statChannelCount; ++channel) {
        if (armour.GetFactor(static_cast<StatChannel>(channel)) != 1.0f) return true;
    }
    return false;
}

}  // namespace

LocalizedText IntValueText(int value, float difference) {
    return LocalizedText(
        0, [=](auto&) { return NumberText::Format(std::to_string(value), difference); });
}

LocalizedText FloatValueText(float value, float difference) {
    return LocalizedText(
        0, [=](auto&) { return NumberText::Format(LiteralText(value).GetText(), difference); });
}

LocalizedText LabelValueText(int level, float difference) {
    return FilledWith(5001, "value", IntValueText(level, difference));
}

LocalizedText LevelOfMaxText(int level, int maximum, float difference) {
    return FilledText(
        5603, {{"value", IntValueText(level, difference)}, {"maximum", LiteralText(maximum)}});
}

LocalizedText RateValueText(float speed, float difference) {
    return FilledWith(5011, "speed", FloatValueText(speed, difference));
}

LocalizedText RecoveryValueText(float percent, float difference) {
    return FilledWith(5013, "recovery", FloatValueText(percent, difference));
}

LocalizedText LearningValueText(float factor, float difference) {
    return FilledWith(5015, "learning", FloatValueText(factor, difference));
}

float GetShownStat(const UnitStats& stats, StatChannel channel) {
    switch (channel) {
        case StatChannel::Hp: return static_cast<float>(stats.GetMaxHp());
        case StatChannel::PhysicalPower: return stats.GetPower(false);
        case StatChannel::MagicalPower: return stats.GetPower(true);
        case StatChannel::Defence:
            return static_cast<float>(CoreUtilities::RoundNearlyInteger(stats.GetGuard() * 2.0f));
        case StatChannel::Speed: return stats.GetSpeedPerSecondDisplay();
        case StatChannel::Regeneration: return stats.GetRegenFraction() * 100.0f;
        default: return stats.GetExpRateFraction();
    }
}

LocalizedText ShownStatText(StatChannel channel, float value, float difference) {
    switch (channel) {
        case StatChannel::Speed: return RateValueText(value, difference);
        case StatChannel::Regeneration: return RecoveryValueText(value, difference);
        case StatChannel::Experience: return LearningValueText(value, difference);
        default: return IntValueText(static_cast<int>(value), difference);
    }
}

LocalizedText EffectParamText(float cooldown, float difference) {
    return FilledWith(5017, "cooldown", FloatValueText(cooldown, difference));
}

LocalizedText NamedText(int nestedId) { return FilledWith(5107, "name", LocalizedText(nestedId)); }

LocalizedText SubKindText(int subKind) {
    constexpr int firstText = 6000;
    auto& subKinds = GameConstants::HandItemSubKinds;
    const auto found = std::find(subKinds.begin(), subKinds.end(), subKind);
    if (found == subKinds.end()) return LiteralText("");
    return LocalizedText(firstText + static_cast<int>(found - subKinds.begin()));
}

LocalizedText AllowedKindsText(const ArmourRow& armour) {
    constexpr int holds = 5108, firstKind = 6010;
    // Each kind of hand item has two sub-kinds: for one hand, and for both hands. The text names
    // the kind if the armour allows at least one of them.
    std::vector<LocalizedText> kinds;
    for (int i = 0; i < 4; ++i) {
        if (armour.allows[2 * i] || armour.allows[2 * i + 1]) kinds.emplace_back(firstKind + i);
    }
    return FilledWith(holds, "kinds", JoinedText(std::move(kinds), " / "));
}

LocalizedText StatSheetText(const UnitStats& stats, const StatDiff& diff) {
    if (!stats.Armour()) return LiteralText("");
    const ItemStatBlock& armour = *stats.Armour();
    const PassiveEffect* first = armour.GetFirstEffect();
    // Some armour doesn't change stats before level 2. Until then, the text says what the next
    // level will change.
    constexpr int fromLevel = 5110;
    const bool isEarly = !ChangesStats(armour);
    const auto next = isEarly ? ItemStatBlock::Create(armour.Row.id, armour.Level + 1) : nullptr;
    const ItemStatBlock& changing = isEarly ? *next : armour;
    const auto later =
        isEarly ? FilledWith(fromLevel, "level", LiteralText(next->Level)) : LiteralText("");
    // Use absolute values, because the texts already contain the plus or minus sign.
    const auto percent = [&](StatChannel channel, float difference) {
        return IntValueText(std::abs(changing.GetPercent(channel)), difference);
    };
    const auto factor = [&](StatChannel channel, float difference) {
        return FloatValueText(changing.GetFactor(channel), difference);
    };
    const float tick = first ? first->Definition.tickFraction : 0.0f;
    using enum StatChannel;
    return FilledText(
        armour.Row.statSheetTextId,
        {
            {"threshold",
             FloatValueText(first ? first->Definition.threshold : 0.0f, diff.EffectThresholdGain)},
            {"duration",
             FloatValueText(first ? first->Definition.duration : 0.0f, diff.EffectDuration)},
            {"hp", IntValueText(std::abs(changing.GetMaxHpPercent()), diff.ArmourMaxHpPercent)},
            {"strength", percent(PhysicalPower, diff.ArmourPhysicalPower)},
            {"magic", percent(MagicalPower, diff.ArmourMagicalPower)},
            {"defence", percent(Defence, diff.ArmourDefence)},
            {"speed", FloatValueText(std::abs(changing.GetSpeedDisplay()), diff.ArmourSpeed)},
            {"recovery", FloatValueText(std::abs(UnitStats::RegenPercentDisplay(
                                            changing.GetFactor(Regeneration))),
                                        diff.ArmourRegeneration)},
            {"learning", percent(Experience, diff.ArmourExperience)},
            {"windUp", factor(CastRate, diff.ArmourCastRate)},
            {"wait", factor(CooldownRate, diff.ArmourCooldownRate)},
            {"strengthWait", factor(PhysicalActionRate, diff.ArmourPhysicalActionRate)},
            {"magicWait", factor(MagicalActionRate, diff.ArmourMagicalActionRate)},
            {"itemWait", factor(ItemActionRate, diff.ArmourItemActionRate)},
            {"later", later},
            {"suffered", FloatValueText(tick, diff.EffectTickGain)},
            {"inflicted", FloatValueText(tick, diff.EffectTickFraction)},
            {"goods", IntValueText(GetExtraGoods(first), static_cast<float>(diff.ExtraGoods))},
#define PERK(name, id, word, form) {word, form(armour.GetPerk(Perk::name), diff.name)},
#include "config/perks.inc"
        });
}

LocalizedText EffectText(const UnitStats& stats, const OwnedEntry& entry, const ActionRow& action,
                         const StatDelta& delta, bool showsOldValue) {
    const auto changedValue = showsOldValue ? ChangedValueText : FloatValueText;
    return FilledText(
        action.descriptionTextId,
        {
            {"percent", IntValueText(stats.GetCombinedPercent(entry, action),
                                     static_cast<float>(delta.CombinedPercentDelta))},
            {"power",
             changedValue(stats.GetItemEffectValue(entry, action), delta.EffectValueDelta)},
            {"windUp", FloatValueText(action.castTime, delta.CastTimeDelta)},
            {"wait", FloatValueText(action.ownerCooldown, delta.OwnerCooldownDelta)},
            {"cooldown", FloatValueText(action.actionCooldown, delta.ActionCooldownDelta)},
            {"healing", changedValue(static_cast<float>(stats.GetScaledAmount(entry, action)),
                                     static_cast<float>(delta.ScaledAmountDelta))},
        });
}

}  // namespace game
