#pragma once

#include "battle/board/target.h"

namespace game {

/// The cells that an action reaches, defined by the `patternId` of the action or of its item. A
/// pattern with random cells chooses them in its constructor, and keeps them.
class AreaPattern {
public:
    /// `playerSide` is true for the party's actions, `includeDead` for actions that revive
    /// characters. An unknown id is logged as an error, and the pattern has no cells.
    AreaPattern(int patternId, bool playerSide, bool includeDead);

    /// Returns the targets and cells that the action reaches. `anchor` is its owner's
    /// `GetAnchorCell`. With `pierce`, the action also reaches targets behind the first one. An
    /// immune target stops a piercing action, but not if `helps` is true. Set `helps` for actions
    /// like healing.
    HitSet Evaluate(engine::Vector2Int anchor, bool pierce, bool helps = false) const;
    /// Returns every cell that the action could reach if no target blocked it. Some cells can lie
    /// outside of the board.
    HitSet EvaluatePreview(engine::Vector2Int anchor) const;

    /// Whether the pattern has fixed cells of the board. Otherwise its cells move with the owner.
    bool IsAbsolute() const { return root_.Filter->IsAbsolute; }

    const int Id;
    const bool PlayerSide;

private:
    bool Build();

    PatternStep root_;
};

}  // namespace game
