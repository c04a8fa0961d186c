#pragma once

#include <array>

#include "progression/stats/stat_channel.h"

namespace game {

/// What upgrades do for the whole party.
struct MultiplierSet {
    MultiplierSet() { Factors.fill(1.0f); }

    float GetFactor(StatChannel channel) const { return Factors[static_cast<int>(channel)]; }

    std::array<float, statChannelCount> Factors;
    /// All actions pierce and mark.
    bool Pierces = false;
};

}  // namespace game
