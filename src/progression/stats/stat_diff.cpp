#include "progression/stats/stat_diff.h"

#include "config/perks.h"
#include "data/rows/battle.h"
#include "progression/stats/unit_stats.h"

namespace game {

namespace {

/// The compared values of one fighter. All are floats, so that integers are truncated only after
/// the subtraction.
struct Sheet {
    explicit Sheet(const UnitStats& stats) {
        const auto* armour = stats.Armour();
        const auto* first = armour ? armour->GetFirstEffect() : nullptr;
#define DIFF(type, name, ...) name = static_cast<float>(__VA_ARGS__);
#include "progression/stats/stat_diff.inc"
    }

#define DIFF(type, name, ...) float name;
#include "progression/stats/stat_diff.inc"
};

}  // namespace

StatDiff UnitStats::CompareStats(const UnitStats& a, const UnitStats& b) {
    const Sheet first(a);
    const Sheet second(b);
    StatDiff diff;
#define DIFF(type, name, ...) diff.name = static_cast<type>(first.name - second.name);
#include "progression/stats/stat_diff.inc"
    return diff;
}

}  // namespace game
