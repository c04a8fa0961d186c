#include "battle/outfit.h"

#include <algorithm>
#include <array>

#include "config/perks.h"
#include "core/localization.h"
#include "data/data_tables.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "engine/base/error.h"
#include "engine/base/format.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"

namespace game {

namespace {

constexpr int travellersCloak = 200010;
constexpr int leatherCoat = 200020;
constexpr int homewardBell = 120000, moreStrokes = 128000, mostStrokes = 2, magic = 131000,
              bag = 145000;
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
    // This perk only has an effect on burning or poisoned enemies, so its owner needs such items.
    const bool needsAfflictions = ItemStatBlock::Create(id, 1)->FindEffect(Perk::AfflictedTarget);
    if (isForMagic || needsAfflictions) HoldMagicalThings();
    for (int index : fighters) GetMember(index).SetArmour(worn);
}

void Hold(const OwnedEntry& item, int held) {
    // Give the item to the character who has it in a new game. If there is none, the Seer gets
    // magical items that reach enemies from the back row, and the Wanderer gets all others.
    const bool isMagical = item.GetSubKind() == 20 || item.GetSubKind() == 21;
    constexpr std::array fromBehind{1013, 1014, 1015};
    const int pattern = DataTables::FindAction(item.Row->actionIds[0])->patternId;
    const bool isForSeer = isMagical && std::ranges::count(fromBehind, pattern);
    int index = isForSeer ? seer : wanderer;
    int hand = isForSeer || item.IsTwoHanded() ? 0 : 1;
    for (int member = 0; member < 4; ++member) {
        auto& row = *DataTables::GetCharacter(member + 1);
        for (int i : {0, 1}) {
            if (row.handItems[i].itemId == item.GetId()) {
                std::tie(index, hand) = std::pair(member, i);
            }
        }
    }
    // Empty the other hand: with a second item, the party would fight nearly as well without this
    // one.
    GetMember(index).HandItems = {};
    GetMember(index).SetHandItem(hand, held);
}

auto& FindUpgrade(int id) {
    auto& upgrades = GameState::get_Collection().Upgrades();
    const auto found = upgrades.find(id);
    if (found != upgrades.end()) return found->second;
    throw engine::Error(engine::Format("there is no item or upgrade with the id {0}", id));
}

void Raise(int upgradeId, int level) {
    auto& upgrade = FindUpgrade(upgradeId);
    upgrade.Level = std::min(level, upgrade.GetMaxLevel());
}

}  // namespace

void TryOn(int id, int level) {
    const OwnedEntry item(id);
    if (item.IsEmpty()) {
        TryWithout(id);
        Raise(id, level);
        return;
    }
    auto& home = GameState::get_Inventory();
    if (!home.GetOwnedCount(id)) home.Add(id, 1);
    home.RaiseLevel(id, level - 1);
    if (item.GetCategory() == ItemCategory::Weapon) {
        TryWithout(id);
        for (int i = 0; i < 4; ++i) GetMember(i).SetWeapon(item.GetWeaponId());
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
    if (item.GetCategory() == ItemCategory::Weapon) {
        auto& row = *DataTables::FindWeapon(item.GetWeaponId());
        if (row.baseValues[2] > row.baseValues[1]) HoldMagicalThings();
    }
    if (!item.IsEmpty()) return;
    if (id == magic) HoldMagicalThings();
    // The Wanderer's cloak enlarges the bag already, which would hide the effect of this upgrade.
    if (id == bag) GetMember(wanderer).SetArmour(leatherCoat);
    // Give the battle item all possible charges, so that its effect is easier to measure.
    const auto kind = FindUpgrade(id).GetKind();
    const bool isBell = kind == UpgradeKind::ItemFirstPart;
    const bool isSecondPower = kind == UpgradeKind::ItemSecondPart;
    if (isBell || isSecondPower) Raise(moreStrokes, mostStrokes);
    if (isSecondPower || id == moreStrokes) Raise(homewardBell, 1);
}

const std::string& GetThingsName(int id) {
    auto& upgrades = GameState::get_Collection().Upgrades();
    auto upgrade = upgrades.find(id);
    const bool isUpgrade = upgrade != upgrades.end();
    return DataTables::GetText(isUpgrade ? upgrade->second.GetRowForLevel(1)->nameTextId : id,
                               GameLanguage::English);
}

std::vector<int> ListOutfit() {
    std::vector<int> ids;
    for (int i = 0; i < 4; ++i) {
        auto& member = GetMember(i);
        ids.push_back(member.Weapon->id);
        ids.push_back(member.Armour->id);
        for (auto& item : member.HandItems) ids.push_back(item.GetId());
    }
    for (auto& [id, upgrade] : GameState::get_Collection().Upgrades()) {
        if (upgrade.IsUnlocked()) ids.push_back(id);
    }
    return ids;
}

}  // namespace game
