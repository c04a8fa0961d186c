#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/singleton.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"

namespace game {

/// What the party's gauge does while it is no fuller.
struct GaugeStep {
    /// The share of the run map that is hidden.
    float StepValueA = 0.0f;
    /// Seconds from one warning flash to the next; 0 for none.
    float StepValueB = 0.0f;
    /// Characters lose hit points.
    bool StepFlagA = false;
    /// Characters can't move.
    bool StepFlagB = false;

    static void Describe(engine::Type<GaugeStep>& type);
};

/// The shape of a run map: a chain of nodes with several cells each.
struct FloorParameterSet {
    /// Nodes after the first one, and the cells of each.
    int FloorCountA = 21;
    int FloorCountB = 4;
    /// The nodes that are waypoints.
    std::vector<int> FloorListA{10, 20};
    /// Those that are events.
    std::vector<int> FloorListB;
    /// The node of the fixed event; -1 for none.
    int FloorIndexA = -1;
    /// Those with an alternative fight.
    std::vector<int> FloorListC;
    /// The node at which the way splits; -1 for none.
    int FloorIndexB = -1;
    /// The first nodes with offers and with alternative fights.
    int FloorValueA = 0;
    int FloorValueB = 0;
    /// Alternative fights, offers, treasures and events in all.
    int FloorValueC = 3;
    int FloorValueD = 5;
    int FloorValueE = 10;
    int FloorValueF = 18;
    /// Offers and treasures with a bonus, before the first waypoint and after it.
    int MarkedNodeCountA = 2;
    int MarkedNodeCountB = 2;
    /// Of the party's gauge: how fast it runs down here.
    float FloorFactor = 1.0f;
    /// Pieces in a treasure, from the first number up to less than the second.
    int RandomCountMin = 1;
    int RandomCountMax = 2;
    /// On special maps, in place of `FloorValueB` and `FloorValueC`.
    int FloorValueG = 0;
    int FloorValueH = 0;

    static void Describe(engine::Type<FloorParameterSet>& type);
};

/// A phase of a boss: the routines (rows of the table) that it goes through.
struct GroupEntry {
    int IdA = 0;
    int IdB = 0;
    int IdC = 0;
    int IdD = 0;

    static void Describe(engine::Type<GroupEntry>& type);
};

struct GroupTableSet {
    /// The four phases of each boss.
    std::vector<GroupEntry> GroupEntriesA;
    std::vector<GroupEntry> GroupEntriesB;
    std::vector<GroupEntry> GroupEntriesC;
    /// The shares of the hit points at which the phases end.
    std::vector<float> GroupValues;
    /// The passive effects that a boss gets in its last phase.
    std::vector<int> GroupExtra;
    /// The assets that bosses need.
    std::vector<std::string> GroupAssets;

    /// 1 is the second boss, 2 the third, any other the first.
    const std::vector<GroupEntry>& Select(int boss) const {
        return boss == 1 ? GroupEntriesB : boss == 2 ? GroupEntriesC : GroupEntriesA;
    }

    static void Describe(engine::Type<GroupTableSet>& type);
};

/// The limits, times and amounts by which the game is balanced, which content sets once for all.
/// Each field of `balance_config.inc` has a getter: `BalanceConfig::get_MoneyLimit()`.
class BalanceConfig : public PersistentSingleton<BalanceConfig> {
    using AnimationCurve = engine::AnimationCurve;
    using PartyFlags = std::array<bool, 4>;
    using Vector2Int = engine::Vector2Int;
    using Vector3 = engine::Vector3;

public:
    /// Where the characters 1 to 4 stand when a battle begins.
    static constexpr std::array<Vector2Int, 4> StartCells{Vector2Int{-1, 0}, Vector2Int{-1, -2},
                                                          Vector2Int{1, 0}, Vector2Int{1, -2}};
    /// 9999 hours and 59 minutes, in seconds.
    static constexpr double PlayTimeCap = 35'999'940.0;

#define FIELD(type, name, ...) \
    type name{__VA_ARGS__};    \
    static const type& get_##name() { return Instance()->name; }
#include "core/balance_config.inc"

    static float get_GaugeDrainPerSecond() { return get_GaugeDrainPerMinute() / 60.0f; }
    /// Levels beyond the list have the factor of its end.
    static float GetGaugeLevelFactor(int level);
    /// `fullness` is 0 to 1.
    static const GaugeStep& GetGaugeStep(float fullness);

    // By the place of a character on the screen. One for whom nothing is said takes part, on the
    // first of the start cells.
    static bool GetTutorialFlagA(int place) { return FlagAt(get_StepFlagsA(), place); }
    static bool GetTutorialFlagB(int place) { return FlagAt(get_StepFlagsB(), place); }
    static Vector2Int GetTutorialCellA(int place) { return CellAt(get_StepCellsA(), place); }
    static Vector2Int GetTutorialCellB(int place) { return CellAt(get_StepCellsB(), place); }

    static void Describe(engine::Type<BalanceConfig>& type);

private:
    static bool FlagAt(const PartyFlags& flags, int place);
    static Vector2Int CellAt(const std::vector<Vector2Int>& cells, int place);
};

}  // namespace game
