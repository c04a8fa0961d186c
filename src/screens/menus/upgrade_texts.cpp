#include "screens/menus/upgrade_texts.h"

#include <algorithm>
#include <vector>

#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/formatted_texts.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "progression/items/inventory_storage.h"
#include "progression/state/game_state.h"
#include "progression/stats/unit_stats.h"
#include "screens/party_shop/shared/stat_texts.h"

namespace game {

namespace {

struct Value {
    std::string_view name;
    float amount;
};

float PercentOf(float factor) { return factor == 0.0f ? 0.0f : (factor - 1.0f) * 100.0f; }

/// What this upgrade adds to the battle item's actions, in percent, if it has this effect.
float FindItemEffect(int levelId, int code) {
    for (auto& item : DataTables::GetAllBattleItemActions()) {
        const int part = item.secondLevelId ? item.secondLevelId : item.firstLevelId;
        const auto* action = part == levelId ? DataTables::FindAction(item.actionId) : nullptr;
        if (!action) continue;
        // The bell's own effect comes first, that of a stroke after it.
        const EffectRow* added = nullptr;
        for (int id : action->effectIds) {
            if (const auto* effect = DataTables::FindEffect(id)) added = effect;
        }
        return added && added->code == code ? added->amount * 100.0f : 0.0f;
    }
    return 0.0f;
}

std::vector<Value> GetValues(const UpgradeLevelRow& row) {
    const auto* passive = DataQueries::FindPassiveOfEffect(row.effectId);
    const auto factor = [&](StatChannel channel) {
        return passive ? DataQueries::GetPassiveFactor(*passive, static_cast<int>(channel)) : 1.0f;
    };
    using enum StatChannel;
    return {
        {"healed", std::max(FindItemEffect(row.id, EffectCode::Revive),
                            FindItemEffect(row.id, EffectCode::HealShare))},
        {"light", FindItemEffect(row.id, EffectCode::FillGauge)},
        {"charges", static_cast<float>(row.charges)},
        {"cells", static_cast<float>(row.capacity)},
        {"saved", -PercentOf(row.gaugeFactor)},
        {"gain", PercentOf(row.sellFactor)},
        {"hp", static_cast<float>(UnitStats::HpPercentDisplay(factor(Hp)))},
        {"strength", PercentOf(factor(PhysicalPower))},
        {"magic", PercentOf(factor(MagicalPower))},
        {"power", PercentOf(factor(PhysicalPower))},
        {"defence", PercentOf(factor(Defence))},
        {"speed", UnitStats::RateToDisplay(factor(Speed))},
        // Of a tenth of the hit points, as sheets tell it.
        {"recovery", PercentOf(factor(Regeneration)) / 10.0f},
        {"learning", factor(Experience) - 1.0f},
    };
}

/// Of who has least and who has most of it.
LocalizedText TellStat(StatChannel channel, const UpgradeCollection& upgrades, float difference) {
    std::vector<float> values;
    for (int position = 0; position < 4; ++position) {
        UnitStats stats = GameState::get_Party().GetMember(position).BuildStats();
        stats.Multipliers = upgrades.BuildMultiplierSet();
        values.push_back(GetShownStat(stats, channel));
    }
    const auto [least, most] = std::ranges::minmax(values);
    const auto first = ShownStatText(channel, least, difference);
    return least == most ? first
                         : JoinedText({first, ShownStatText(channel, most, difference)}, "–");
}

LocalizedText TellBagSize(const UpgradeCollection& upgrades, float difference) {
    auto terms = GameState::GetBagTerms();
    terms.capacity +=
        upgrades.GetInventoryCapacity() - GameState::get_Collection().GetInventoryCapacity();
    InventoryStorage bag;
    bag.Reset(terms);
    return IntValueText(bag.GetSize().x * bag.GetSize().y, difference);
}

/// What the party has of what the upgrade raises; nothing where no number tells.
std::optional<LocalizedText> TellAmount(const UpgradeLevelRow& row,
                                        const UpgradeCollection& upgrades, float difference) {
    if (row.kind == UpgradeKind::BagSize) return TellBagSize(upgrades, difference);
    const auto* passive = DataQueries::FindPassiveOfEffect(row.effectId);
    if (row.kind != UpgradeKind::Stats || !passive) return std::nullopt;
    for (int i = 0; i <= static_cast<int>(StatChannel::Experience); ++i) {
        if (DataQueries::GetPassiveFactor(*passive, i) == 1.0f) continue;
        return TellStat(static_cast<StatChannel>(i), upgrades, difference);
    }
    return std::nullopt;
}

/// As it is, and as it would be.
std::optional<LocalizedText> TellAmounts(const UpgradeLevel& upgrade, int level) {
    const auto& row = *upgrade.GetRowForLevel(level);
    const auto& upgrades = GameState::get_Collection();
    const auto now = TellAmount(row, upgrades, 0.0f);
    if (!now || level == upgrade.Level) return now;
    UpgradeCollection changed = upgrades;
    changed.Upgrades().at(upgrade.Definition.id).Level = level;
    const auto difference = static_cast<float>(level - upgrade.Level);
    return JoinedText({*now, *TellAmount(row, changed, difference)}, " → ");
}

}  // namespace

LocalizedText UpgradeLevelText(const UpgradeLevel& upgrade, int level) {
    return FilledText(5603, {{"value", ChangeText(upgrade.Level, level)},
                             {"maximum", LiteralText(upgrade.GetMaxLevel())}});
}

LocalizedText UpgradeEffectText(const UpgradeLevel& upgrade, int level) {
    const UpgradeLevelRow& row = *upgrade.GetRowForLevel(level);
    const auto values = GetValues(row);
    const auto now = upgrade.IsUnlocked() ? GetValues(*upgrade.GetCurrentRow()) : values;
    std::vector<TextValue> texts;
    for (size_t i = 0; i < values.size(); ++i) {
        texts.push_back(
            {values[i].name, FloatValueText(values[i].amount, values[i].amount - now[i].amount)});
    }
    const auto effect = FilledText(row.descriptionTextId, std::move(texts));
    const auto amounts = TellAmounts(upgrade, level);
    if (!amounts) return effect;
    constexpr int today = 5605;
    return JoinedText({effect, FilledText(today, {{"amount", *amounts}})}, "\n");
}

}  // namespace game
