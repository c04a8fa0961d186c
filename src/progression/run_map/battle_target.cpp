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

int BattleTarget::PickEncounterId() const {
    return EncounterIds.empty() ? 0 : CoreUtilities::PickOne(EncounterIds);
}

}  // namespace game
