#pragma once

#include <vector>

namespace game {

class OwnedEntry;

/// Questions to the table of items as a whole. Ids are 0 where there is no such item.
class ItemTables {
public:
    /// The embers of a run.
    static constexpr int moneyId = 340000;

    static int FindWeaponItem(int weaponId);
    static int FindArmourItem(int armourId);
    static int FindMaterialFor(int itemId);

    /// Hand items that nobody can get.
    static bool IsReserved(int itemId) { return itemId / 100 == 3209; }

    // One of each, of which the party has none yet.

    static std::vector<OwnedEntry> ListEquipmentEntries();
    static std::vector<OwnedEntry> ListKeptKindEntries();

    /// Equal ones go by their place in the table's own order.
    enum class SortMode { Newest, TableOrder, Level, LinkedLevel };
    static void SortEntries(std::vector<OwnedEntry>& entries, SortMode mode);
};

}  // namespace game
