#pragma once

#include <array>
#include <optional>
#include <string>

#include "progression/items/owned_entry.h"
#include "progression/stats/item_stat_block.h"
#include "progression/stats/stat_comparison.h"

namespace game {

struct AppearanceRow;
struct CharacterSnapshot;
struct ArmourRow;
struct WeaponRow;

/// A member of the party at home: what he is called, what he looks like, what he wears and holds.
/// Each thing is as good as the party's own one of its kind.
class CharacterModel {
public:
    /// By a row of characters; nothing when that is missing, or what he looks like or wears.
    static std::optional<CharacterModel> Create(int partyIndex, int characterId);
    /// What the game doesn't know any more gives way to what this member has at first.
    static std::optional<CharacterModel> CreateFromSnapshot(int partyIndex,
                                                            const CharacterSnapshot& snapshot);
    /// For this place on the screen, from 0.
    static std::string DefaultName(int position);

    CharacterSnapshot Capture() const;
    /// Takes over how good things have become.
    void RefreshLevels();

    void SetWeapon(int weaponId);
    /// Hands let go of what it doesn't allow, and take the next thing that it does.
    void SetArmour(int armourId);
    /// An item for both hands leaves no room for another one: the latest choice counts.
    void SetHandItem(int hand, int itemId);
    void SetAppearance(int appearanceId);

    // On to the next one that nobody else wears. Hands end up empty when there is none.

    void CycleWeapon(bool backwards);
    void CycleArmour(bool backwards);
    void CycleHandItem(int hand, bool backwards);

    bool AllowsHandItem(int hand, const OwnedEntry& item) const;

    /// All that he would have in a battle at level 1.
    UnitStats BuildStats() const;
    /// What his weapon alone makes of him.
    UnitStats BuildBaseStats() const;
    /// With what he holds, for comparisons.
    EntryPairRecord BuildComparison() const;

    /// Of this member of the party, from 0.
    int PartyIndex = 0;
    int GetDisplayPosition() const;

    std::string Name;
    // Never null.
    const AppearanceRow* Appearance = nullptr;
    const WeaponRow* Weapon = nullptr;
    const ArmourRow* Armour = nullptr;

    // Their items at home.

    OwnedEntry WeaponEntry;
    OwnedEntry ArmourEntry;
    std::array<OwnedEntry, 2> HandItems;
    std::array<OwnedEntry, 2> SlotItems;
    OwnedEntry ConsumableItem;

private:
    CharacterModel() = default;

    /// What the game doesn't know leaves what is there. False when something is missing then.
    bool Wear(const CharacterSnapshot& snapshot);
};

}  // namespace game
