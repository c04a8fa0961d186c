#pragma once

namespace game {

/// The numbers that make a fighter. Weapons, armour, passive effects and upgrades each have a
/// factor around 1 for them; a fighter's own number is what all of them come to together.
enum class StatChannel {
    Hp,
    PhysicalPower,
    MagicalPower,
    Defence,
    /// How fast he steps.
    Speed,
    Regeneration,
    Experience,
    // Rates: of winding up, of his own rest, and of that of his actions.
    CastRate,
    CooldownRate,
    PhysicalActionRate,
    MagicalActionRate,
    ItemActionRate,
    ActionRate,
};
inline constexpr int statChannelCount = 13;

/// What a number on the board tells: damage and healing of each kind look different.
/// `GameConstants` has their colors.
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
