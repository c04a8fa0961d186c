#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "data/damage_kind.h"
#include "data/rows/kinds.h"
#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace game {

/// What ids and codes stand for, wherever several rooms need to know.
class GameConstants {
public:
    /// The order in which the screen shows the members of the party, by their index.
    static constexpr std::array<int, 4> ListedIds{0, 1, 2, 3};
    /// Turns units of the interface into those of the world.
    static constexpr engine::Vector3 WorldUiScale{0.025f, 0.025f, 0.025f};
    /// Turns to the other side, in degrees.
    static constexpr engine::Vector3 FlipRotation{0.0f, 180.0f, 0.0f};
    static int UiLayer();
    /// Of a name that the player can give, in UTF-16 units.
    static constexpr int maxNameLength = 10;

    /// Characters count from 1, the places of the party from 0.
    static int PlayerSlotIndex(uint16_t character) { return character - 1; }
    static int GetListedId(int place) { return ListedIds.at(place); }
    /// The place on the screen; -1 when no member has this index.
    static int IndexOfListedId(int index);
    /// Counts the places from 1; 0 when no member has this index.
    static int ListedIdPosition(int index) { return IndexOfListedId(index) + 1; }

    /// The icon of an area pattern.
    static std::string GetKeyForId(int pattern);
    /// What the log calls it: most have no name but their number.
    static std::string GetKeyName(int pattern);
    /// The first two digits, which tell its family: 10 ahead, 30 behind, 40 around.
    static std::string GetKeyPrefix(int pattern);

    // Numbers on the board, by their kind.

    static const engine::Color& GetKindColor(DamageKind kind);
    /// Damage over time.
    static bool IsKindPair(DamageKind kind) {
        return kind == DamageKind::Burning || kind == DamageKind::Poison;
    }
    /// Healing.
    static bool IsKindGroup(DamageKind kind) {
        return kind >= DamageKind::Healing && kind <= DamageKind::QuietHealing;
    }

    // What the log calls the kinds of run maps, and those of numbers on the board.

    static std::string GetMapKindLabel(int kind);
    static std::string GetNumberKindLabel(DamageKind kind);

    /// The nearest `PlayMode`, for a number of a file.
    static int ClampPlayMode(int number);
    /// The stage with this number, from 0 to 3, for the play mode 0, 1 or 2; otherwise 0.
    static int GetUnlockId(int number, int playMode);

    /// Upgrades that the player can see at once: the window has no room for more.
    static constexpr int maxUpgrades = 27;
    /// The item that is money: the embers of a run.
    static constexpr int moneyId = 340000;
    /// Hand items that nobody can get.
    static bool IsReserved(int itemId) { return itemId / 100 == 3209; }

    // Of an item's category.

    /// Hand items, weapons and armour.
    static bool IsGear(ItemCategory category);
    /// What has levels: slot items, too.
    static bool IsLevelled(ItemCategory category) {
        return category == ItemCategory::SlotItem || IsGear(category);
    }

    // Of an item's sub-kind.

    /// Those of hand items.
    static constexpr std::array<int, 8> HandItemSubKinds{
        ItemSubKind::Strength,   ItemSubKind::GreatStrength, ItemSubKind::Magic,
        ItemSubKind::GreatMagic, ItemSubKind::Help,          ItemSubKind::GreatHelp,
        ItemSubKind::Healing,    ItemSubKind::GreatHealing};
    /// Hand items that leave the other hand free.
    static bool IsBasicWeaponCode(int subKind);
    /// Hand items that take both hands.
    static bool IsDefaultGearCode(int subKind);
    /// Hand items that physical power makes stronger.
    static bool IsPhysicalCode(int subKind) {
        return subKind == ItemSubKind::Strength || subKind == ItemSubKind::GreatStrength;
    }
    /// Those that magical power makes stronger.
    static bool IsMagicalCode(int subKind) {
        return subKind == ItemSubKind::Magic || subKind == ItemSubKind::GreatMagic;
    }
    /// Shields and whatever else helps or hinders.
    static bool IsHelpCode(int subKind) {
        return subKind == ItemSubKind::Help || subKind == ItemSubKind::GreatHelp;
    }
    static bool IsHealingCode(int subKind) {
        return subKind == ItemSubKind::Healing || subKind == ItemSubKind::GreatHealing;
    }
    /// What is worth the second currency.
    static bool IsEmberLoot(int subKind) { return subKind == ItemSubKind::EmberLoot; }
    /// What is worth money.
    static bool IsGoldLoot(int subKind) { return subKind == ItemSubKind::GoldLoot; }
    static bool IsMaterial(int subKind) {
        return subKind >= ItemSubKind::WeaponPiece && subKind <= ItemSubKind::SlotItemPiece;
    }
};

}  // namespace game
