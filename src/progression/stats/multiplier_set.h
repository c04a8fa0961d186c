#pragma once

#include <array>

#include "progression/stats/stat_channel.h"

namespace game {

/// The effects of the party's upgrades on the stats of each member.
struct MultiplierSet {
    MultiplierSet() { Factors.fill(1.0f); }

    float GetFactor(StatChannel channel) const { return Factors[static_cast<int>(channel)]; }

    std::array<float, statChannelCount> Factors;
    /// Whether all actions reach targets behind the first one, and weaken the defence of these
    /// targets.
    bool Pierces = false;
};

}  // namespace game
