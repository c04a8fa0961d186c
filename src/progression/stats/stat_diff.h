#pragma once

namespace game {

/// What one fighter has more than another, as `UnitStats::CompareStats` tells it: the fields of
/// `stat_diff.inc`.
struct StatDiff {
#define DIFF(type, name, ...) type name = 0;
#include "progression/stats/stat_diff.inc"
};

}  // namespace game
