#include "progression/run_map/battle_target.h"

#include "core/core_utilities.h"
#include "data/rows/run_map.h"

namespace game {

BattleTarget::BattleTarget(const MapTargetRow& row, Kind kind, std::vector<int> dropList)
    : Row(row), TargetKind(kind), DropList(std::move(dropList)) {
    const bool isAlternative = kind == Kind::Alternative;
    Factor = isAlternative ? row.alternativeFactor : row.factor;
    for (int id : isAlternative ? row.alternativeEncounterIds : row.encounterIds) {
        if (id) EncounterIds.push_back(id);
    }
}

int BattleTarget::GetLevel() const { return Row.level; }

int BattleTarget::PickEncounterId(const std::vector<int>& met) const {
    std::vector<int> others = EncounterIds;
    std::erase_if(others, [&met](int id) { return std::ranges::count(met, id) > 0; });
    if (!others.empty()) return CoreUtilities::PickOne(others);
    const auto first = std::ranges::find_if(
        met, [this](int id) { return std::ranges::count(EncounterIds, id) > 0; });
    return first == met.end() ? 0 : *first;
}

}  // namespace game
