#pragma once

#include <algorithm>

#include "config/balance_config.h"
#include "progression/stats/stat_channel.h"

namespace game {

/// Returns 1 plus the differences of all factors from 1: 1.2 and 1.3 give 1.5.
template <class... Factors>
float CombinePercent(Factors... factors) {
    return 1.0f + ((factors - 1.0f) + ...);
}

/// Returns the speed factor of an action's cooldown, limited to `BalanceConfig::BattleRate`.
inline float CapRate(float rate) { return std::min(rate, BalanceConfig::get_BattleRate()); }

/// Returns whether the channel is the speed of an action's cooldown, which `CapRate` limits.
inline bool IsCapped(StatChannel channel) { return channel >= StatChannel::PhysicalActionRate; }

/// Combines the effects' factors for one channel. The speed of an action's cooldown is limited
/// after each effect, so a slowing effect reduces the limited speed, not the sum of all factors
/// before it.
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
