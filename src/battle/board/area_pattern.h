#pragma once

#include "battle/board/target.h"

namespace game {

/// The cells that an action reaches, by the number that tables give it. Some patterns choose theirs
/// at random, once, when they are built.
class AreaPattern {
public:
    /// `playerSide` tells on which half the owner stands. An unknown number is logged, and hits
    /// nobody.
    AreaPattern(int patternId, bool playerSide, bool includeDead);

    /// Whom it reaches from this cell. What pierces stops at a ward, unless it helps.
    HitSet Evaluate(engine::Vector2Int anchor, bool pierce, bool helps = false) const;
    /// Every cell that it could reach, for markers.
    HitSet EvaluatePreview(engine::Vector2Int anchor) const;

    /// It names cells of the board, wherever its owner stands.
    bool IsAbsolute() const { return root_.Filter->IsAbsolute; }

    const int Id;
    const bool PlayerSide;

private:
    bool Build();

    PatternStep root_;
};

}  // namespace game
