#include "progression/state/upgrades.h"

#include <algorithm>

#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "progression/items/wallet.h"
#include "progression/state/save_records.h"
#include "progression/stats/combine.h"

namespace game {

UpgradeLevel::UpgradeLevel(const UpgradeRow& definition) : Definition(definition) {
    for (int id : definition.levelIds) {
        if (!id) break;
        rows_.push_back(DataTables::GetUpgradeLevel(id));
    }
}

UpgradeKind UpgradeLevel::GetKind() const {
    return rows_.empty() ? UpgradeKind::None : rows_.front()->kind;
}

int UpgradeLevel::GetMaxLevel() const {
    return std::min(Definition.maxLevel, static_cast<int>(rows_.size()));
}

const UpgradeLevelRow* UpgradeLevel::GetCurrentRow() const {
    return IsUnlocked() ? GetRowForLevel(Level) : nullptr;
}

const UpgradeLevelRow* UpgradeLevel::GetRowForLevel(int level) const {
    if (rows_.empty()) return nullptr;
    return rows_[std::clamp(level, 1, static_cast<int>(rows_.size())) - 1];
}

int UpgradeLevel::GetNextCost() const { return IsMaxed() ? -1 : GetRowForLevel(Level + 1)->price; }

int UpgradeLevel::GetSpentTotal() const {
    int spent = 0;
    for (int i = 0; i < Level; ++i) spent += rows_[i]->price;
    return spent;
}

bool UpgradeLevel::CanBuy(const Wallet& wallet) const {
    const int cost = GetNextCost();
    return cost >= 0 && wallet.SecondaryCurrency >= cost;
}

void UpgradeLevel::BuyNextLevel(Wallet& wallet) {
    if (!CanBuy(wallet)) return;
    wallet.AddSecondaryCurrency(-GetNextCost());
    ++Level;
}

void UpgradeLevel::Refund(Wallet& wallet) {
    wallet.AddSecondaryCurrency(GetSpentTotal());
    Level = 0;
}

void UpgradeCollection::Init(const std::vector<CollectionEntrySnapshot>& saved) {
    upgrades_.clear();
    for (auto& row : DataTables::GetAllUpgrades()) {
        if (row.id) upgrades_.try_emplace(row.id, row);
    }
    for (auto& entry : saved) {
        auto upgrade = upgrades_.find(entry.id);
        if (upgrade == upgrades_.end()) continue;
        auto& [id, level] = *upgrade;
        level.Level = std::clamp(entry.level, 0, level.GetMaxLevel());
    }
}

std::vector<CollectionEntrySnapshot> UpgradeCollection::Capture() const {
    std::vector<CollectionEntrySnapshot> entries;
    for (auto& [id, upgrade] : upgrades_) entries.push_back({id, upgrade.Level});
    return entries;
}

const UpgradeLevel* UpgradeCollection::FindUnlockedByKind(UpgradeKind kind) const {
    for (auto& [id, upgrade] : upgrades_) {
        if (upgrade.IsUnlocked() && upgrade.GetKind() == kind) return &upgrade;
    }
    return nullptr;
}

bool UpgradeCollection::CanChoose(const UpgradeLevel& upgrade) const {
    switch (upgrade.GetKind()) {
        case UpgradeKind::ItemFirstPart:
        case UpgradeKind::ItemSecondPart:
        case UpgradeKind::Formation: {
            auto* chosen = FindUnlockedByKind(upgrade.GetKind());
            return !chosen || chosen == &upgrade;
        }
        default: return true;
    }
}

bool UpgradeCollection::AnyUnlocked() const {
    return std::any_of(upgrades_.begin(), upgrades_.end(),
                       [](auto& entry) { return entry.second.IsUnlocked(); });
}

bool UpgradeCollection::CanBuyAny(const Wallet& wallet) const {
    return std::any_of(upgrades_.begin(), upgrades_.end(),
                       [&](auto& entry) { return entry.second.CanBuy(wallet); });
}

int UpgradeCollection::GetTotalSpent() const {
    int spent = 0;
    for (auto& [id, upgrade] : upgrades_) spent += upgrade.GetSpentTotal();
    return spent;
}

void UpgradeCollection::RefundAll(Wallet& wallet) {
    for (auto& [id, upgrade] : upgrades_) upgrade.Refund(wallet);
}

const UpgradeLevelRow* UpgradeCollection::FindRow(UpgradeKind kind) const {
    auto* upgrade = FindUnlockedByKind(kind);
    return upgrade ? upgrade->GetCurrentRow() : nullptr;
}

int UpgradeCollection::GetInventoryCapacity() const {
    auto* row = FindRow(UpgradeKind::BagSize);
    return row ? row->capacity : 0;
}

float UpgradeCollection::GetGaugeFactor() const {
    auto* row = FindRow(UpgradeKind::Gauge);
    return row ? row->gaugeFactor : 1.0f;
}

float UpgradeCollection::GetSellMultiplier() const {
    auto* row = FindRow(UpgradeKind::Selling);
    return row ? row->sellFactor : 1.0f;
}

int UpgradeCollection::GetItemCharges() const {
    if (auto* row = FindRow(UpgradeKind::ItemCharges)) return row->charges;
    return FindRow(UpgradeKind::ItemFirstPart) ? 1 : 0;
}

const ActionRow* UpgradeCollection::GetItemActionRow() const {
    auto* first = FindRow(UpgradeKind::ItemFirstPart);
    if (!first) return nullptr;
    auto* second = FindRow(UpgradeKind::ItemSecondPart);
    return DataQueries::FindBattleItemAction(first->id, second ? second->id : 0);
}

MultiplierSet UpgradeCollection::BuildMultiplierSet() const {
    MultiplierSet set;
    for (auto& [id, upgrade] : upgrades_) {
        auto* row = upgrade.GetKind() == UpgradeKind::Stats ? upgrade.GetCurrentRow() : nullptr;
        auto* passive = row ? DataQueries::FindPassiveOfEffect(row->effectId) : nullptr;
        if (!passive) continue;
        for (int i = 0; i < statChannelCount; ++i) {
            set.Factors[i] =
                CombinePercent(set.Factors[i], DataQueries::GetPassiveFactor(*passive, i));
        }
        set.Pierces = set.Pierces || passive->pierces;
    }
    return set;
}

}  // namespace game
