#include "progression/stats/perks.h"

#include <algorithm>

#include "config/balance_config.h"

namespace game {

namespace {

/// Levels beyond the list are worth what its end is.
template <class T>
T AtLevel(const std::vector<T>& values, int level) {
    if (values.empty() || level < 1) return {};
    return values[std::min<size_t>(level, values.size()) - 1];
}

}  // namespace

float GetPerkValue(int passiveId, int level) {
    using Config = BalanceConfig;
    switch (static_cast<Perk>(passiveId)) {
        case Perk::LifeSteal: return AtLevel(Config::get_PerkLifeSteal(), level);
        case Perk::Chill: return AtLevel(Config::get_PerkChillTime(), level);
        case Perk::LongAfflictions: return AtLevel(Config::get_PerkAfflictionTime(), level);
        case Perk::Momentum: return AtLevel(Config::get_PerkMomentumTime(), level);
        case Perk::AfflictedTarget: return AtLevel(Config::get_PerkAfflictedTarget(), level);
        case Perk::Outnumbered: return AtLevel(Config::get_PerkOutnumbered(), level);
        case Perk::BagSize: return AtLevel(Config::get_PerkBagSize(), level);
        case Perk::Money: return AtLevel(Config::get_PerkMoney(), level);
        case Perk::NeighbourShare: return AtLevel(Config::get_PerkNeighbourShare(), level);
        case Perk::Shaken: return AtLevel(Config::get_PerkShakenTime(), level);
        case Perk::HitTaken: return AtLevel(Config::get_PerkHitTaken(), level);
        case Perk::WardReflection: return AtLevel(Config::get_PerkWardReflection(), level);
        case Perk::Kill: return AtLevel(Config::get_PerkKill(), level);
        case Perk::Wounded: return AtLevel(Config::get_PerkWounded(), level);
        case Perk::Revival: return AtLevel(Config::get_PerkRevival(), level);
        case Perk::Selling: return AtLevel(Config::get_PerkSelling(), level);
    }
    return 0.0f;
}

int GetExtraGoods(int level) { return AtLevel(BalanceConfig::get_PerkExtraGoods(), level); }

}  // namespace game
