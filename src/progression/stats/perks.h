#pragma once

#include <array>

namespace game {

/// What some armour does beside changing numbers, by the ids of the passive effects. Their values
/// grow with the armour's level.
enum class Perk {
    LifeSteal = 630160,
    Chill = 630170,
    LongAfflictions = 630180,
    Momentum = 630190,
    AfflictedTarget = 630200,
    Outnumbered = 630210,
    BagSize = 630220,
    /// More money, and more goods: `GetExtraGoods`.
    Money = 630230,
    NeighbourShare = 630240,
    Shaken = 630250,
    HitTaken = 630260,
    WardReflection = 630270,
    Kill = 630280,
    Wounded = 630290,
    Revival = 630300,
    Selling = 630310,
};

/// The passive effects that perks bring to somebody. No table names them.
struct PerkStates {
    static constexpr int Chilled = 630172;
    static constexpr int Momentum = 630192;
    static constexpr int Shaken = 630251;
    static constexpr int Slowed = 630252;

    static constexpr std::array all{Chilled, Momentum, Shaken, Slowed};
};

/// 0 for ids that are no perk.
float GetPerkValue(int passiveId, int level);
int GetExtraGoods(int level);

}  // namespace game
