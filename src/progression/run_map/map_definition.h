#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "config/balance_config.h"
#include "data/row_text.h"
#include "progression/run_map/map_cell.h"

namespace game {

struct ModeRow;

/// What all run maps of a stage have in common: how long the way is, which of its places are fixed,
/// who waits there, and what it gives.
class MapDefinition {
public:
    /// Tables that don't fit together are an error.
    explicit MapDefinition(const ModeRow& stage);

    const ModeRow& Stage;
    const FloorParameterSet Parameters;

    // Nodes, by their index. Those between the fixed ones are ordinary: what waits there is a
    // matter of chance.

    int GetNodeCount() const { return static_cast<int>(fixedTypes_.size()); }
    /// `Unassigned` for an ordinary one.
    CellType GetFixedType(int node) const { return fixedTypes_.at(node); }
    bool IsFixed(int node) const { return GetFixedType(node) != CellType::Unassigned; }
    int GetCellCount(int node) const;
    bool IsBeforeFirstWaypoint(int node) const;
    /// Nobody can tell how well the light lasts there.
    bool AreLevelsHidden(int node) const;

    // What chance places on ordinary nodes.

    int GetAltMinIndex() const;
    int GetRandomAltCount() const;
    int GetRandomEventCount() const;

    // Who waits there; null for nobody.

    using Target = std::shared_ptr<const BattleTarget>;
    Target GetMainTarget(int node) const { return Find(mainTargets_, node); }
    Target GetAltTarget(int node) const { return Find(altTargets_, node); }
    /// In phase 1 another one may stand at the end of the way.
    Target GetBossTarget(int phase) const;

    // What the places give.

    /// Three different items; for a bonus the special one comes on top, and may be there twice. A
    /// list that has too few is logged, and all of it offered.
    std::vector<int> PickOffer(bool isBonus) const;
    std::vector<int> TreasureList;
    std::vector<int> GiftList;
    std::vector<RowText> Events;
    /// Null when there is none.
    const RowText* GetFixedEvent() const { return fixedEvent_ ? &*fixedEvent_ : nullptr; }

    // By the key of the music; empty when there is none.

    const std::string& PickBattleMusic() const;
    const std::string& PickAltBattleMusic() const;

private:
    using Targets = std::map<int, Target>;
    static Target Find(const Targets& targets, int node) {
        const auto found = targets.find(node);
        return found == targets.end() ? nullptr : found->second;
    }

    /// Under no moon, more strong enemies wait, and sooner.
    bool IsSpecialMap() const;

    void PlaceFixedTypes();
    void ReadTargets();
    void ReadLists();

    std::vector<CellType> fixedTypes_;
    Targets mainTargets_;
    Targets altTargets_;
    std::vector<std::vector<int>> offerLists_;
    std::optional<RowText> fixedEvent_;
};

}  // namespace game
