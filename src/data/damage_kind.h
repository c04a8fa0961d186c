#pragma once

namespace game {

/// What a number on the board tells: damage and healing of each kind look different.
enum class DamageKind {
    Hit = 0,
    Burning = 1,
    Poison = 2,
    Healing = 3,
    /// Without a number.
    Regeneration = 4,
    QuietHealing = 5,
    ItemHealing = 7,
    /// Nobody sees it.
    Silent = 8,
    /// Hit points that somebody pays for his own action.
    Cost = 9,
};

}  // namespace game
