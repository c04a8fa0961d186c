#pragma once

#include "engine/math/guid.h"

namespace game {

class InventoryStorage;
class OwnedEntry;

// Items that the party uses from its bag. The item's `ItemSubKind` selects the effect.

/// Returns false if the item would have no effect now, like oil for a full lantern, or if no stage
/// is running. For items that never have an effect, such as loot, returns true.
bool CanUseConsumable(const OwnedEntry& entry);
/// Applies the item's effect, but doesn't remove the item: the caller must do that. Returns false
/// if no stage is running.
bool UseConsumable(const OwnedEntry& entry);

// These functions remove `count` items from the bag, but apply the item's effect only once. If
// there are fewer items, or if no stage is running, they return false and change nothing.

/// Uses items of the stack with this id. Other stacks of the same item don't count.
bool UseStack(InventoryStorage& bag, const engine::Guid& id, int count);
/// Uses items with this id. If the bag has several stacks of them, takes them from the last stack
/// first.
bool UseItemById(InventoryStorage& bag, int itemId, int count);

}  // namespace game
