#pragma once

#include <vector>

#include "data/rows/kinds.h"
#include "engine/base/ordered_map.h"
#include "progression/stats/multiplier_set.h"

namespace game {

class Wallet;
struct ActionRow;
struct CollectionEntrySnapshot;
struct UpgradeLevelRow;
struct UpgradeRow;

/// An upgrade, and how far the party has come with it. Level 0 is none.
class UpgradeLevel {
public:
    explicit UpgradeLevel(const UpgradeRow& definition);

    UpgradeKind GetKind() const;
    bool IsUnlocked() const { return Level > 0; }
    int GetMaxLevel() const;
    bool IsMaxed() const { return Level >= GetMaxLevel(); }

    /// What it does; null before it is bought.
    const UpgradeLevelRow* GetCurrentRow() const;
    /// What it does at a level, as a sheet tells it: level 0 shows the first one, and those beyond
    /// its end the last. Null when it has none at all.
    const UpgradeLevelRow* GetRowForLevel(int level) const;

    /// -1 at its end.
    int GetNextCost() const;
    /// Of all its levels.
    int GetSpentTotal() const;
    bool CanBuy(const Wallet& wallet) const;
    /// Does nothing when it can't be bought.
    void BuyNextLevel(Wallet& wallet);
    /// Gives all of it back.
    void Refund(Wallet& wallet);

    const UpgradeRow& Definition;
    int Level = 0;

private:
    std::vector<const UpgradeLevelRow*> rows_;
};

/// All upgrades, in the order of their table.
class UpgradeCollection {
public:
    /// None of them bought but for these. What is unknown, or too high, is brought into order.
    void Init(const std::vector<CollectionEntrySnapshot>& saved);
    std::vector<CollectionEntrySnapshot> Capture() const;

    engine::OrderedMap<int, UpgradeLevel>& Upgrades() { return upgrades_; }
    const engine::OrderedMap<int, UpgradeLevel>& Upgrades() const { return upgrades_; }

    /// The first one of its kind that the party has; null for none.
    const UpgradeLevel* FindUnlockedByKind(UpgradeKind kind) const;
    /// The party has no other one in its place.
    bool CanChoose(const UpgradeLevel& upgrade) const;

    bool AnyUnlocked() const;
    bool CanBuyAny(const Wallet& wallet) const;
    int GetTotalSpent() const;
    void RefundAll(Wallet& wallet);

    // What they do; without one, what is true for everybody.

    int GetInventoryCapacity() const;
    float GetGaugeFactor() const;
    float GetSellMultiplier() const;
    int GetItemCharges() const;
    /// Of the battle item, by its two parts; null without the first.
    const ActionRow* GetItemActionRow() const;
    MultiplierSet BuildMultiplierSet() const;

private:
    const UpgradeLevelRow* FindRow(UpgradeKind kind) const;

    engine::OrderedMap<int, UpgradeLevel> upgrades_;
};

}  // namespace game
