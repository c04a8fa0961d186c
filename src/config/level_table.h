#pragma once

namespace game {

/// The levels 1 to 20 of the characters, by the experience that the balance gives for each.
class LevelTable {
public:
    static int GetLevel(int experience);

    /// The experience at which the level after this one begins.
    static int GetThreshold(int level);
    /// The experience at which this level begins.
    static int GetThresholdOfLevel(int level) { return GetThreshold(level - 1); }

    // From level 19 on, they tell of the way from 19 to 20.

    /// From the beginning of the level to that of the next.
    static int GetThresholdDelta(int level);
    static int GetProgressInLevel(int level, int experience);

    /// No character has more experience.
    static int GetMaxThreshold();
};

}  // namespace game
