#include "screens/menus/upgrade_texts.h"

#include <algorithm>
#include <vector>

#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/formatted_texts.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "progression/state/upgrades.h"
#include "progression/stats/unit_stats.h"
#include "screens/party_shop/shared/stat_texts.h"

namespace game {

namespace {

struct Value {
    std::string_view name;
    float amount;
};

float PercentOf(float factor) { return factor == 0.0f ? 0.0f : (factor - 1.0f) * 100.0f; }

/// An upgrade level can add an effect to the battle item, such as healing. Returns the amount of
/// that effect in percent, or 0 if its `EffectCode` isn't `code`.
float FindItemEffect(int levelId, int code) {
    for (auto& item : DataTables::GetAllBattleItemActions()) {
        const int part = item.secondLevelId ? item.secondLevelId : item.firstLevelId;
        const auto* action = part == levelId ? DataTables::FindAction(item.actionId) : nullptr;
        if (!action) continue;
        // Take the action's last effect, which belongs to this level. If there is an earlier
        // effect, that one belongs to the first part of the item.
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
        {"recovery", UnitStats::RegenPercentDisplay(factor(Regeneration))},
        {"learning", factor(Experience) - 1.0f},
    };
}

}  // namespace

LocalizedText UpgradeLevelText(const UpgradeLevel& upgrade, int level) {
    return FilledText(5603, {{"value", ChangeText(upgrade.Level, level)},
                             {"maximum", LiteralText(upgrade.GetMaxLevel())}});
}

LocalizedText UpgradeEffectText(const UpgradeLevel& upgrade, int level) {
    const UpgradeLevelRow& row = *upgrade.GetRowForLevel(level);
    const auto values = GetValues(row);
    auto now = values;
    if (level > 0 && upgrade.IsUnlocked()) {
        now = GetValues(*upgrade.GetCurrentRow());
    } else if (level > 0) {
        for (auto& value : now) value.amount = 0.0f;
    }
    std::vector<TextValue> texts;
    for (size_t i = 0; i < values.size(); ++i) {
        texts.push_back(
            {values[i].name, FloatValueText(values[i].amount, values[i].amount - now[i].amount)});
    }
    return FilledText(row.descriptionTextId, std::move(texts));
}

}  // namespace game
