#pragma once

#include <array>

namespace game {

/// The perks of armour, by the ids of the passive effects that they are. `perks.inc` tells what
/// each does, and what a new one takes.
enum class Perk {
#define PERK(name, passiveId, ...) name = passiveId,
#include "config/perks.inc"
};

/// The passive effects that perks bring to somebody. No table names them.
struct PerkStates {
    static constexpr int Chilled = 630172;
    static constexpr int Momentum = 630192;
    static constexpr int Shaken = 630251;
    static constexpr int Slowed = 630252;

    static constexpr std::array all{Chilled, Momentum, Shaken, Slowed};
};

}  // namespace game
