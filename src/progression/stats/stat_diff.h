#pragma once

namespace game {

class UnitStats;

/// What the first of two has more than the second: the fields of `stat_diff.inc`.
struct StatDiff {
    static StatDiff CompareStats(const UnitStats& a, const UnitStats& b);

#define DIFF(type, name, ...) type name = 0;
#include "progression/stats/stat_diff.inc"
};

}  // namespace game
