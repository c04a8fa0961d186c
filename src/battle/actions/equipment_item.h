#pragma once

#include <memory>

#include "engine/object/ref.h"
#include "progression/items/owned_entry.h"

namespace game {

class BattleAction;
class PlayerCharacter;

/// An item that a character has equipped, with the actions that it gives him in battle.
class EquipmentItem : public std::enable_shared_from_this<EquipmentItem> {
public:
    /// Returns null if there is no such item. For an item that has levels, `level` 0 means level 1.
    static std::shared_ptr<const EquipmentItem> Create(int itemId, int level = 0);

    /// Creates an action of the item for this character. `variant` is 0 for the normal action, and
    /// 1 for the second action of a two-handed item. If the item has no such action, creates action
    /// 0, which does nothing.
    std::shared_ptr<BattleAction> CreateAction(const engine::Ref<PlayerCharacter>& character,
                                               int variant) const;

    /// The item and its level.
    OwnedEntry Entry;
};

}  // namespace game
