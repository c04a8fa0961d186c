#pragma once

#include <deque>
#include <vector>

#include "progression/run_map/map_definition.h"
#include "progression/run_map/map_event.h"

namespace game {

class MapStage;

/// The way through a stage, new each time: a chain of nodes with a few cells each. The party stands
/// on one of them and goes from node to node.
///
///     RunMap map(*DataTables::GetMode(910100));
///     map.MoveTo(*map.CurrentCell().Links[0]);
///     map.Enter(stage);
class RunMap {
public:
    /// The party stands at the start.
    explicit RunMap(const ModeRow& stage);
    RunMap(const RunMap&) = delete;
    RunMap& operator=(const RunMap&) = delete;

    const MapDefinition Definition;
    /// They stay where they are.
    std::deque<MapNode> Nodes;
    /// Of all nodes, from the start.
    std::vector<MapCell*> GetCells();
    /// The campfire with this number, from 0 on; null when there are fewer.
    MapCell* GetWaypointCell(int number);

    /// Where the party stands.
    MapCell& CurrentCell() const { return *currentCell_; }
    void MoveTo(MapCell& cell);
    /// Begins what waits where the party stands.
    void Enter(MapStage& stage);

    /// An event has changed who waits at the end: 1, else 0.
    int BossPhase = 0;

    /// It is dark on this share of all places but the start. Once a frame.
    void ConcealCells(float share);

private:
    /// Stands in `map_generator.cpp`.
    void Generate();
    void BeginEvent(MapStage& stage);
    /// One that isn't among the recent ones, if there is any; null when there is none at all.
    const RowText* PickEvent();
    /// What there was room for.
    std::vector<int> RollTreasure(bool isBonus, MapStage& stage) const;

    MapCell* currentCell_ = nullptr;
    /// The latest ten ids, oldest first.
    std::vector<int> recentEvents_;
    float concealedShare_ = 0.0f;
};

}  // namespace game
