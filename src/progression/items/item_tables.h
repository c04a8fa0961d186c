#pragma once

#include <vector>

namespace game {

class OwnedEntry;

/// Questions to the table of items as a whole. Ids are 0 where there is no such item.
class ItemTables {
public:
    static int FindWeaponItem(int weaponId);
    static int FindArmourItem(int armourId);
    static int FindMaterialFor(int itemId);
    /// Of a weapon, or of armour.
    static int MapDefinitionToItem(int definitionId);

    // The pieces of which it is made.

    static int FindWeaponUnlockId(int weaponId) {
        return FindMaterialFor(FindWeaponItem(weaponId));
    }
    static int FindArmourUnlockId(int armourId) {
        return FindMaterialFor(FindArmourItem(armourId));
    }

    // None of each item that there is, in the order of the table.

    static std::vector<OwnedEntry> ListAllEntries();
    /// Hand items, weapons and armour.
    static std::vector<OwnedEntry> ListEquipmentEntries();
    /// Material.
    static std::vector<OwnedEntry> ListKeptKindEntries();

    // The orders of lists. Equal things go by the table's own order, and nothing at all goes first.

    enum class SortMode { Newest, TableOrder, Level, LinkedLevel };
    static bool ComesBefore(const OwnedEntry& a, const OwnedEntry& b, SortMode mode);
    static void SortEntries(std::vector<OwnedEntry>& entries, SortMode mode);
};

}  // namespace game
