#pragma once

#include <array>

#include "progression/stats/stat_channel.h"

namespace game {

/// The effects of the party's upgrades on the stats of each member.
struct MultiplierSet {
    MultiplierSet() { Factors.fill(1.0f); }

    float GetFactor(StatChannel channel) const { return Factors[static_cast<int>(channel)]; }

    std::array<float, statChannelCount> Factors;
    /// Whether all actions also reach targets behind the first one. Each hit then weakens the
    /// target's defence, too.
    bool Pierces = false;
};

}  // namespace game
