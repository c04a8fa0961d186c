#pragma once

#include <memory>

#include "engine/object/ref.h"
#include "progression/items/owned_entry.h"

namespace game {

class BattleAction;
class PlayerCharacter;

/// An item that a character fights with, and that gives him his actions.
class EquipmentItem : public std::enable_shared_from_this<EquipmentItem> {
public:
    /// Level 0 is that of a new one. Null when there is no such item.
    static std::shared_ptr<const EquipmentItem> Create(int itemId, int level = 0);

    /// 0 is what a hand does with it, 1 the second action of an item for both. One that it lacks is
    /// the empty action.
    std::shared_ptr<BattleAction> CreateAction(const engine::Ref<PlayerCharacter>& character,
                                               int variant) const;

    OwnedEntry Entry;
};

}  // namespace game
