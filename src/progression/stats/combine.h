#pragma once

#include <algorithm>

#include "config/balance_config.h"
#include "progression/stats/stat_channel.h"

namespace game {

/// Factors around 1 add up: 1.2 and 1.3 make 1.5.
template <class... Factors>
float CombinePercent(Factors... factors) {
    return 1.0f + ((factors - 1.0f) + ...);
}

/// Rates of actions have an upper limit.
inline float CapRate(float rate) { return std::min(rate, BalanceConfig::get_BattleRate()); }

inline bool IsCapped(StatChannel channel) { return channel >= StatChannel::PhysicalActionRate; }

/// What effects come to for a channel, one after the other: a capped one that meets its limit on
/// the way doesn't remember what was above.
template <class Effects>
float CombineFactors(Effects&& effects, StatChannel channel) {
    float factor = 1.0f;
    for (auto& effect : effects) {
        factor = CombinePercent(factor, effect->GetFactor(channel));
        if (IsCapped(channel)) factor = CapRate(factor);
    }
    return factor;
}

}  // namespace game
