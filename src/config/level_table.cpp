#include "config/level_table.h"

#include <algorithm>

#include "config/balance_config.h"

namespace game {

namespace {

constexpr int maxLevel = 20;

}  // namespace

int LevelTable::GetLevel(int experience) {
    int level = 1;
    while (level < maxLevel && experience >= GetThreshold(level)) ++level;
    return level;
}

int LevelTable::GetThreshold(int level) {
    return BalanceConfig::get_LevelThresholds().at(std::clamp(level, 0, maxLevel));
}

int LevelTable::GetThresholdDelta(int level) {
    level = std::min(level, maxLevel - 1);
    return GetThreshold(level) - GetThreshold(level - 1);
}

int LevelTable::GetProgressInLevel(int level, int experience) {
    return experience - GetThreshold(std::min(level, maxLevel - 1) - 1);
}

int LevelTable::GetMaxThreshold() { return GetThreshold(maxLevel - 1); }

}  // namespace game
