#include "progression/stats/item_stat_block.h"

#include <algorithm>

#include "config/perks.h"
#include "core/core_utilities.h"
#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "progression/stats/combine.h"
#include "progression/stats/unit_stats.h"

namespace game {

std::unique_ptr<ItemStatBlock> ItemStatBlock::Create(int armourId, int level) {
    auto* row = DataTables::FindArmour(armourId);
    if (!row) return nullptr;
    std::unique_ptr<ItemStatBlock> block(new ItemStatBlock(*row));
    block->SetLevel(std::max(level, 1));
    return block;
}

ItemStatBlock::ItemStatBlock(const ArmourRow& row) : Row(row) {
    for (int id : row.effectIds) {
        auto* source = DataTables::FindArmourEffect(id);
        auto* passive = source ? DataQueries::FindPassiveOfEffect(source->effectId) : nullptr;
        if (passive) Effects.push_back(PassiveEffect::Create(passive->id));
    }
}

void ItemStatBlock::SetLevel(int level) {
    Level = level;
    for (auto& effect : Effects) effect->Level = level;
}

bool ItemStatBlock::AllowsSubKind(const ArmourRow& row, int subKind) {
    const auto allowed = DataQueries::GetAllowedSubKinds(row);
    return std::find(allowed.begin(), allowed.end(), subKind) != allowed.end();
}

float ItemStatBlock::GetFactor(StatChannel channel) const {
    return CombineFactors(Effects, channel);
}

int ItemStatBlock::GetPercent(StatChannel channel) const {
    return CoreUtilities::RoundNearlyInteger((GetFactor(channel) - 1.0f) * 100.0f);
}

float ItemStatBlock::GetSpeedDisplay() const {
    return UnitStats::RateToDisplay(GetFactor(StatChannel::Speed));
}

int ItemStatBlock::GetMaxHpPercent() const {
    return UnitStats::HpPercentDisplay(GetFactor(StatChannel::Hp));
}

float ItemStatBlock::GetMaxHpFactor() const {
    float factor = 1.0f;
    for (auto& effect : Effects) {
        if (effect->Is(Perk::HitTaken)) factor += effect->GetStackedValue();
    }
    return factor;
}

bool ItemStatBlock::Pierces() const {
    return std::any_of(Effects.begin(), Effects.end(),
                       [](auto& effect) { return effect->Pierces(); });
}

bool ItemStatBlock::PreventsActing() const {
    return std::any_of(Effects.begin(), Effects.end(),
                       [](auto& effect) { return effect->PreventsActing(); });
}

PassiveEffect* ItemStatBlock::FindEffect(Perk perk) const {
    for (auto& effect : Effects) {
        if (effect->Is(perk)) return effect.get();
    }
    return nullptr;
}

float ItemStatBlock::GetPerk(Perk perk) const {
    const PassiveEffect* effect = FindEffect(perk);
    return effect ? effect->GetLevelValue() : 0.0f;
}

PassiveEffect* ItemStatBlock::GetFirstEffect() const {
    return Effects.empty() ? nullptr : Effects.front().get();
}

}  // namespace game
