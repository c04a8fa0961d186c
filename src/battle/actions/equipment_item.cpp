#include "battle/actions/equipment_item.h"

#include <algorithm>

#include "battle/actions/battle_action.h"
#include "battle/party/player_character.h"
#include "data/rows/items.h"

namespace game {

std::shared_ptr<const EquipmentItem> EquipmentItem::Create(int itemId, int level) {
    auto item = std::make_shared<EquipmentItem>();
    item->Entry = OwnedEntry(itemId, 1);
    if (item->Entry.IsEmpty()) return nullptr;
    if (item->Entry.IsLevelled()) item->Entry.Level = std::max(level, 1);
    return item;
}

std::shared_ptr<BattleAction> EquipmentItem::CreateAction(
    const engine::Ref<PlayerCharacter>& character, int variant) const {
    const auto& ids = Entry.Row->actionIds;
    const int actionId = variant == 0 || variant == 1 ? ids[variant] : 0;
    return BattleAction::Create(character, actionId, shared_from_this());
}

}  // namespace game
