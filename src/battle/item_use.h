#pragma once

#include "engine/math/guid.h"

namespace game {

class InventoryStorage;
class OwnedEntry;

// Items that the party uses from its inventory. The item's `ItemSubKind` selects the effect.

/// Returns false if the item would have no effect now, like oil for a full lantern, or if no stage
/// is running. For items that never have an effect, such as loot, returns true.
bool CanUseConsumable(const OwnedEntry& entry);
/// Applies the item's effect, but doesn't remove the item: the caller must do that. Returns false
/// if no stage is running.
bool UseConsumable(const OwnedEntry& entry);

// These functions apply an item's effect once, and remove `count` items from the bag. If the bag
// has fewer, they return false and change nothing.

/// Uses items of the stack with this id. Other stacks of the same item don't count.
bool UseStack(InventoryStorage& bag, const engine::Guid& id, int count);
/// Uses items from any stack of `itemId`, beginning with the last one.
bool UseItemById(InventoryStorage& bag, int itemId, int count);

}  // namespace game
