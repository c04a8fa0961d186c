#pragma once

namespace game {

/// What the player came across since the program started. It is never saved.
class ObtainStatistics {
public:
    static void RecordObtained(int itemId);
    /// By the type of the cell on the run map.
    static void RecordCellVisit(int cellType);
    static void RecordUnlockRaise();

    static int GetObtainedCount(int itemId);
    static int GetVisitCount(int cellType);
    /// Of stages that were begun.
    static int GetUnlockRaises();
    /// Of all that was obtained, or visited.
    static float GetObtainedShare(int itemId);
    static float GetVisitShare(int cellType);
};

}  // namespace game
