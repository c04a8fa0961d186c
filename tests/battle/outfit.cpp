#include "battle/outfit.h"

#include <algorithm>
#include <array>

#include "config/perks.h"
#include "data/data_tables.h"
#include "data/rows/items.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"

namespace game {

namespace {

constexpr int travellersCloak = 200010;
constexpr int wanderer = 0, seer = 1;
constexpr std::array fighters{0, 2, 3};

CharacterModel& GetMember(int index) { return GameState::get_Party().GetMemberByIndex(index); }

void HoldMagicalThings() {
    constexpr int candle = 320310, censer = 320320, inkBottle = 320330, handMirror = 320340;
    constexpr std::array<std::array<int, 2>, 3> hands{
        {{candle, censer}, {candle, inkBottle}, {candle, handMirror}}};
    for (size_t i = 0; i < fighters.size(); ++i) {
        for (int hand : {0, 1}) GetMember(fighters[i]).SetHandItem(hand, hands[i][hand]);
    }
}

void WearArmour(int id, int worn) {
    constexpr int plainHandItems = 10;
    const bool isForMagic =
        !ItemStatBlock::AllowsSubKind(*DataTables::FindArmour(id), plainHandItems);
    // What burns and poisons.
    const bool needsAfflictions = ItemStatBlock::Create(id, 1)->FindEffect(Perk::AfflictedTarget);
    if (isForMagic || needsAfflictions) HoldMagicalThings();
    for (int index : fighters) GetMember(index).SetArmour(worn);
}

void Hold(const OwnedEntry& item, int held) {
    const bool isMagical = item.GetSubKind() == 20 || item.GetSubKind() == 21;
    auto& member = GetMember(isMagical ? seer : wanderer);
    if (item.IsTwoHanded()) member.HandItems = {};
    // The Seer keeps her salve.
    member.SetHandItem(isMagical || item.IsTwoHanded() ? 0 : 1, held);
}

}  // namespace

void TryOn(int id, int level) {
    const OwnedEntry item(id);
    if (item.IsEmpty()) {
        auto& upgrade = GameState::get_Collection().Upgrades().at(id);
        upgrade.Level = std::min(level, upgrade.GetMaxLevel());
        return;
    }
    auto& home = GameState::get_Inventory();
    if (!home.GetOwnedCount(id)) home.Add(id, 1);
    home.RaiseLevel(id, level - 1);
    if (item.GetCategory() == ItemCategory::Weapon) {
        auto& row = *DataTables::FindWeapon(item.GetWeaponId());
        if (row.baseValues[2] > row.baseValues[1]) HoldMagicalThings();
        for (int i = 0; i < 4; ++i) GetMember(i).SetWeapon(row.id);
    } else if (item.GetCategory() == ItemCategory::Armour) {
        WearArmour(item.GetArmourId(), item.GetArmourId());
    } else {
        Hold(item, id);
    }
}

void TryWithout(int id) {
    const OwnedEntry item(id);
    if (item.GetCategory() == ItemCategory::Armour) WearArmour(item.GetArmourId(), travellersCloak);
    if (item.GetCategory() == ItemCategory::HandItem) Hold(item, 0);
}

}  // namespace game
