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

}  // namespace game
