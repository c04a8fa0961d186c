#pragma once

#include <algorithm>

#include "config/balance_config.h"
#include "progression/stats/stat_channel.h"

namespace game {

/// Combines factors by adding their differences from 1: 1.2 and 1.3 give 1.5, not 1.56.
template <class... Factors>
float CombinePercent(Factors... factors) {
    return 1.0f + ((factors - 1.0f) + ...);
}

/// Limits `rate`, the speed factor of an action's cooldown, to at most `BalanceConfig::BattleRate`.
inline float CapRate(float rate) { return std::min(rate, BalanceConfig::get_BattleRate()); }

/// Returns whether `CapRate` limits this channel: only `PhysicalActionRate` and those after it.
inline bool IsCapped(StatChannel channel) { return channel >= StatChannel::PhysicalActionRate; }

/// Combines the effects' factors for one channel. If `IsCapped`, the factor is limited after each
/// effect. So a slowing effect is subtracted from the limited speed, not from the unlimited sum of
/// the effects before it.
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
