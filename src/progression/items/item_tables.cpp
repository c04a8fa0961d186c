#include "progression/items/item_tables.h"

#include <algorithm>

#include "config/game_constants.h"
#include "data/data_tables.h"
#include "data/rows/items.h"
#include "progression/items/owned_entry.h"

namespace game {

namespace {

template <class Predicate>
int FindItem(int linkId, Predicate isOfKind) {
    if (!linkId) return 0;
    for (auto& row : DataTables::GetAllItems()) {
        if (row.linkId == linkId && isOfKind(row)) return row.id;
    }
    return 0;
}

template <class Predicate>
std::vector<OwnedEntry> ListEntries(Predicate isWanted) {
    std::vector<OwnedEntry> entries;
    for (auto& row : DataTables::GetAllItems()) {
        if (isWanted(row)) entries.emplace_back(row.id);
    }
    return entries;
}

bool IsMaterial(const ItemRow& row) { return GameConstants::IsMaterial(row.subKind); }

}  // namespace

int ItemTables::FindWeaponItem(int weaponId) {
    return FindItem(weaponId, [](auto& row) { return row.category == 60; });
}
int ItemTables::FindArmourItem(int armourId) {
    return FindItem(armourId, [](auto& row) { return row.category == 70; });
}
int ItemTables::FindMaterialFor(int itemId) { return FindItem(itemId, IsMaterial); }

std::vector<OwnedEntry> ItemTables::ListEquipmentEntries() {
    return ListEntries([](auto& row) { return GameConstants::IsGear(row.category); });
}
std::vector<OwnedEntry> ItemTables::ListKeptKindEntries() { return ListEntries(IsMaterial); }

void ItemTables::SortEntries(std::vector<OwnedEntry>& entries, SortMode mode) {
    // What comes first has the greater rank.
    auto rank = [mode](const OwnedEntry& entry) -> int64_t {
        switch (mode) {
            case SortMode::Newest: return entry.Time;
            case SortMode::TableOrder: return 0;
            case SortMode::Level: return entry.Level;
            case SortMode::LinkedLevel: return entry.GetLinkedLevel();
        }
        return 0;
    };
    auto order = [](const OwnedEntry& entry) { return entry.Row ? entry.Row->sortOrder : 0; };
    std::stable_sort(entries.begin(), entries.end(), [&](auto& a, auto& b) {
        const int64_t rankA = rank(a);
        const int64_t rankB = rank(b);
        return rankA != rankB ? rankA > rankB : order(a) < order(b);
    });
}

}  // namespace game
