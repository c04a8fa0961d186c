#include "progression/items/owned_entry.h"

#include <algorithm>

#include "config/balance_config.h"
#include "data/data_tables.h"
#include "data/game_constants.h"
#include "data/rows/battle.h"
#include "data/rows/items.h"
#include "engine/app/wall_clock.h"
#include "engine/base/state.h"
#include "progression/items/inventory.h"

namespace game {

namespace {

struct UseCounter {
    std::function<int(const OwnedEntry&)> countInUse;
};

/// Returns the id of the `WeaponRow` or `ArmourRow` that belongs to an item. The item must have
/// this `category`, or be material of this `materialKind`; for any other item, returns 0.
int GetDefinition(const ItemRow* row, ItemCategory category, int materialKind) {
    if (!row) return 0;
    if (row->category == category) return row->linkId;
    if (row->subKind != materialKind) return 0;
    auto* item = DataTables::FindItem(row->linkId);
    return item ? item->linkId : 0;
}

}  // namespace

OwnedEntry::OwnedEntry(int itemId, int count) {
    if (count < 0) return;
    Row = DataTables::FindItem(itemId);
    if (!Row) return;
    Count = count;
    Level = IsLevelled() ? 1 : 0;
}

int OwnedEntry::GetId() const { return Row ? Row->id : 0; }
ItemCategory OwnedEntry::GetCategory() const { return Row ? Row->category : ItemCategory::None; }
int OwnedEntry::GetSubKind() const { return Row ? Row->subKind : 0; }

bool OwnedEntry::AddCount(int count) {
    if (count < 0) return TryConsume(-count);
    if (GetStackLimit() - Count < count) return false;
    Count += count;
    TouchTime();
    return true;
}

bool OwnedEntry::TryConsume(int count) {
    if (Count < count) return false;
    Count -= count;
    TouchTime();
    return true;
}

int OwnedEntry::GetStackLimit() const { return BalanceConfig::get_DefaultStackLimit(); }

void OwnedEntry::SetUseCounter(std::function<int(const OwnedEntry&)> countInUse) {
    engine::State<UseCounter>().countInUse = std::move(countInUse);
}

int OwnedEntry::CountInUse() const {
    auto& counter = engine::State<UseCounter>();
    return counter.countInUse ? counter.countInUse(*this) : 0;
}

void OwnedEntry::TouchTime() {
    if (HasOwner()) Time = engine::WallClock::localNow().ToSeconds();
}

bool OwnedEntry::IsLevelled() const { return GameConstants::IsLevelled(GetCategory()); }

bool OwnedEntry::LevelUp(int levels) {
    if (!IsLevelled() || Level >= maxLevel) return false;
    Level += std::min(maxLevel - Level, levels);
    TouchTime();
    return true;
}

bool OwnedEntry::LevelDown(int levels) {
    if (!IsLevelled() || Level < 2) return false;
    Level -= std::min(Level - 1, levels);
    TouchTime();
    return true;
}

int OwnedEntry::GetLinkedLevel() const {
    const int linked = GetKeptLinkId();
    if (!linked || !InventoryOwner) return 0;
    return InventoryOwner->GetOrCreate(linked).Level;
}

float OwnedEntry::GetLevelStep() const {
    const bool isStrong =
        GetCategory() == ItemCategory::HandItem && GameConstants::IsHealingCode(GetSubKind());
    return 1.0f + static_cast<float>(std::max(Level, 1) - 1) * (isStrong ? 0.1f : 0.05f);
}

float OwnedEntry::GetPercent() const { return Row ? Row->percent * GetLevelStep() : 0.0f; }

float OwnedEntry::GetDefenceValue() const {
    if (!Row) return 100.0f;
    const bool isShield = GameConstants::IsHelpCode(Row->subKind);
    const bool grows =
        Row->category == ItemCategory::SlotItem ||
        (Row->category == ItemCategory::HandItem && (isShield || Row->defence > 100.0f));
    return grows ? Row->defence + (GetLevelStep() - 1.0f) * 100.0f : Row->defence;
}

bool OwnedEntry::IsMoney() const { return GetId() == GameConstants::moneyId; }

bool OwnedEntry::IsTwoHanded() const {
    return GetCategory() == ItemCategory::HandItem &&
           GameConstants::IsDefaultGearCode(GetSubKind());
}

int OwnedEntry::GetKeptLinkId() const {
    return GameConstants::IsMaterial(GetSubKind()) ? Row->linkId : 0;
}

int OwnedEntry::GetWeaponId() const {
    return GetDefinition(Row, ItemCategory::Weapon, ItemSubKind::WeaponPiece);
}
int OwnedEntry::GetArmourId() const {
    return GetDefinition(Row, ItemCategory::Armour, ItemSubKind::ArmourPiece);
}

int OwnedEntry::GetWeaponUnlockLink() const {
    return GetSubKind() == ItemSubKind::WeaponPiece ? Row->linkId : 0;
}
int OwnedEntry::GetArmourUnlockLink() const {
    return GetSubKind() == ItemSubKind::ArmourPiece ? Row->linkId : 0;
}

const std::string& OwnedEntry::GetLinkedName() const {
    static const std::string none;
    auto* weapon = GetWeaponUnlockLink() ? DataTables::FindWeapon(GetWeaponId()) : nullptr;
    if (weapon) return DataTables::GetTextCurrent(weapon->nameTextId);
    auto* armour = GetArmourUnlockLink() ? DataTables::FindArmour(GetArmourId()) : nullptr;
    return armour ? DataTables::GetTextCurrent(armour->nameTextId) : none;
}

const ActionRow* OwnedEntry::GetAction(int variant) const {
    const int id = Row ? Row->actionIds.at(variant) : 0;
    return id ? DataTables::FindAction(id) : nullptr;
}

int OwnedEntry::GetPatternId(int variant) const {
    auto* action = GetAction(variant);
    if (!action) return 0;
    return action->patternId ? action->patternId : Row->patternId;
}

}  // namespace game
