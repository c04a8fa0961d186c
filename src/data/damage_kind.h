#pragma once

namespace game {

/// The cause of damage or healing. Determines the color and the animation of the number that is
/// shown.
enum class DamageKind {
    Hit = 0,
    Burning = 1,
    Poison = 2,
    Healing = 3,
    // These kinds of healing show no number.
    Regeneration = 4,
    QuietHealing = 5,
    ItemHealing = 7,
    /// Damage that an enemy takes without a number and without the animation of a hit.
    Silent = 8,
    /// Hit points that a character loses as the price of his own action. Shows no number.
    Cost = 9,
};

}  // namespace game
