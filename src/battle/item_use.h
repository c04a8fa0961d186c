#pragma once

namespace game {

class OwnedEntry;

/// What happens when the party uses an item of its bag, by the item's sub-kind.
enum class ItemUseKind { Nothing = 50, RefillGauge = 80, HealParty = 90, ReviveParty = 91 };

/// Whether it would do anything now. Never outside of stages.
bool CanUseConsumable(const OwnedEntry& entry);
/// Whoever calls takes it out of the bag. False outside of stages.
bool UseConsumable(const OwnedEntry& entry);

}  // namespace game
