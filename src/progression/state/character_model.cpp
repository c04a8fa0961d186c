#include "progression/state/character_model.h"

#include <algorithm>

#include "core/core_utilities.h"
#include "data/data_queries.h"
#include "data/data_tables.h"
#include "data/game_constants.h"
#include "data/rows/items.h"
#include "progression/items/item_tables.h"
#include "progression/state/game_state.h"
#include "progression/state/save_records.h"

namespace game {

namespace {

/// Creates an entry for the item, with the level of the same item in the inventory.
OwnedEntry CreateEntry(int itemId) {
    OwnedEntry entry(itemId);
    if (!entry.IsEmpty()) {
        entry.Level = std::max(entry.Level, GameState::get_Inventory().GetGearValue(itemId));
    }
    return entry;
}

int DefaultNameText(int position) {
    const bool hasOwn = position > 0 && position < 4;
    return 4910 + (hasOwn ? position : 0);
}

/// Returns whether `name` is the default name for this position in any language.
bool IsDefaultName(std::string_view name, int position) {
    return std::ranges::any_of(Localization::languages, [&](GameLanguage language) {
        return name == DataTables::GetText(DefaultNameText(position), language);
    });
}

}  // namespace

std::optional<CharacterModel> CharacterModel::Create(int partyIndex, int characterId) {
    auto* row = DataTables::FindCharacter(characterId);
    if (!row) return std::nullopt;
    CharacterSnapshot snapshot;
    snapshot.portraitId = row->appearanceId;
    snapshot.weaponId = row->weaponId;
    snapshot.armourId = row->armourId;
    for (int hand : {0, 1}) {
        snapshot.handItems[hand] = row->handItems[hand].itemId;
        snapshot.slotItems[hand] = row->slotItemIds[hand];
    }
    snapshot.consumable = row->consumableId;
    CharacterModel model;
    model.PartyIndex = partyIndex;
    model.Name = DefaultName(model.GetDisplayPosition());
    if (!model.Wear(snapshot)) return std::nullopt;
    return model;
}

std::optional<CharacterModel> CharacterModel::CreateFromSnapshot(
    int partyIndex, const CharacterSnapshot& snapshot) {
    auto model = Create(partyIndex, Party::DefaultIds[partyIndex]);
    if (!model) return std::nullopt;
    // Ignore a saved default name, so that the name changes with the language.
    if (!snapshot.name.empty() && !IsDefaultName(snapshot.name, model->GetDisplayPosition())) {
        model->Name = CoreUtilities::TruncateLength(snapshot.name, GameConstants::maxNameLength);
    }
    model->Wear(snapshot);
    return model;
}

bool CharacterModel::Wear(const CharacterSnapshot& snapshot) {
    SetAppearance(snapshot.portraitId);
    if (auto* weapon = DataTables::FindWeapon(snapshot.weaponId)) Weapon = weapon;
    if (auto* armour = DataTables::FindArmour(snapshot.armourId)) Armour = armour;
    if (!Appearance || !Weapon || !Armour) return false;

    auto take = [](OwnedEntry& place, int itemId) {
        const OwnedEntry item(itemId);
        if (itemId == 0 || !item.IsEmpty()) place = item;
    };
    for (int i : {0, 1}) {
        take(HandItems[i], snapshot.handItems[i]);
        take(SlotItems[i], snapshot.slotItems[i]);
    }
    take(ConsumableItem, snapshot.consumable);
    if (HandItems[0].IsTwoHanded()) HandItems[1] = {};
    RefreshLevels();
    return true;
}

std::string CharacterModel::DefaultName(int position) {
    return DataTables::GetTextCurrent(DefaultNameText(position));
}

CharacterSnapshot CharacterModel::Capture() const {
    CharacterSnapshot snapshot;
    snapshot.name = Name;
    snapshot.portraitId = Appearance->id;
    snapshot.weaponId = Weapon->id;
    snapshot.armourId = Armour->id;
    for (int i : {0, 1}) {
        snapshot.handItems[i] = HandItems[i].GetId();
        snapshot.slotItems[i] = SlotItems[i].GetId();
    }
    snapshot.consumable = ConsumableItem.GetId();
    return snapshot;
}

void CharacterModel::RefreshLevels() {
    WeaponEntry = CreateEntry(ItemTables::FindWeaponItem(Weapon->id));
    ArmourEntry = CreateEntry(ItemTables::FindArmourItem(Armour->id));
    for (auto& item : HandItems) item = CreateEntry(item.GetId());
}

void CharacterModel::SetWeapon(int weaponId) {
    if (auto* weapon = DataTables::FindWeapon(weaponId)) Weapon = weapon;
    RefreshLevels();
}

void CharacterModel::SetArmour(int armourId) {
    if (auto* armour = DataTables::FindArmour(armourId)) Armour = armour;
    RefreshLevels();
    for (int hand : {0, 1}) {
        if (!AllowsHandItem(hand, HandItems[hand])) CycleHandItem(hand, true);
    }
}

void CharacterModel::SetHandItem(int hand, int itemId) {
    HandItems[hand] = CreateEntry(itemId);
    if (HandItems[0].IsTwoHanded()) HandItems[1 - hand] = {};
}

void CharacterModel::SetAppearance(int appearanceId) {
    if (auto* appearance = DataTables::FindAppearance(appearanceId)) Appearance = appearance;
}

void CharacterModel::CycleWeapon(bool backwards) {
    const auto free = GameState::get_Inventory().GetFreeWeaponLinks();
    if (auto* next = DataQueries::StepWeapon(Weapon->id, backwards, free)) SetWeapon(next->id);
}

void CharacterModel::CycleArmour(bool backwards) {
    const auto free = GameState::get_Inventory().GetFreeArmourLinks();
    if (auto* next = DataQueries::StepArmour(Armour->id, backwards, free)) SetArmour(next->id);
}

void CharacterModel::CycleHandItem(int hand, bool backwards) {
    const bool isTaken = hand == 1 && !GameConstants::IsBasicWeaponCode(HandItems[0].GetSubKind());
    const auto free = GameState::get_Inventory().GetFreeSlotItemIds();
    const auto subKinds = DataQueries::GetAllowedSubKinds(*Armour, hand == 1);
    auto* next =
        isTaken ? nullptr
                : DataQueries::StepHandItem(HandItems[hand].GetId(), backwards, free, subKinds);
    if (next) {
        SetHandItem(hand, next->id);
    } else {
        HandItems[hand] = {};
    }
}

bool CharacterModel::AllowsHandItem(int hand, const OwnedEntry& item) const {
    if (item.IsEmpty()) return hand == 1;
    if (hand == 1 && item.IsTwoHanded()) return false;
    return ItemStatBlock::AllowsSubKind(*Armour, item.GetSubKind());
}

UnitStats CharacterModel::BuildStats() const {
    UnitStats stats;
    stats.Multipliers = GameState::get_Collection().BuildMultiplierSet();
    stats.InitStandalone(Weapon->id, WeaponEntry.Level, Armour->id, ArmourEntry.Level);
    stats.SetEquipmentEntries(HandItems[0], HandItems[1]);
    return stats;
}

UnitStats CharacterModel::BuildBaseStats() const {
    UnitStats stats;
    stats.InitStandalone(Weapon->id, WeaponEntry.Level);
    return stats;
}

EntryPairRecord CharacterModel::BuildComparison() const {
    return {BuildStats(), HandItems[0], HandItems[1]};
}

int CharacterModel::GetDisplayPosition() const {
    return GameConstants::IndexOfListedId(PartyIndex);
}

}  // namespace game
