#include "progression/run_map/battle_target.h"

#include "data/rows/run_map.h"
#include "engine/math/random.h"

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
    if (EncounterIds.empty()) return 0;
    return EncounterIds[engine::Random::Range(0, static_cast<int>(EncounterIds.size()))];
}

}  // namespace game
