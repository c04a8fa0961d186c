#pragma once

#include <array>
#include <optional>
#include <vector>

#include "battle/board/target.h"
#include "engine/math/vector.h"

namespace game {

class ActionOwner;

/// The battle board: three columns, and the halves of the party and of the enemies with three rows
/// each.
///
///     y  3   2   1  |  0  -1  -2        x  -1 left, 0, 1 right
///        back  front|front  back
///
/// Those are board cells, and all rules speak of them. Enemy units keep theirs one row lower (unit
/// cells: 0 is their front row), and may cover several: their cell is the corner with the lowest x
/// and y. Row 4 lies behind the enemies; it belongs to the board, but to neither half.
class BoardGrid {
public:
    using Cell = engine::Vector2Int;

    /// Column by column, from the front.
    static constexpr std::array<Cell, 9> PlayerCells{
        {{-1, 0}, {-1, -1}, {-1, -2}, {0, 0}, {0, -1}, {0, -2}, {1, 0}, {1, -1}, {1, -2}}};
    static constexpr std::array<Cell, 9> EnemyCells{
        {{-1, 1}, {-1, 2}, {-1, 3}, {0, 1}, {0, 2}, {0, 3}, {1, 1}, {1, 2}, {1, 3}}};

    // Cells and the world.

    static Cell UnitCellToBoardCell(Cell cell) { return {cell.x, cell.y + 1}; }
    static Cell BoardCellToUnitCell(Cell cell) { return {cell.x, cell.y - 1}; }
    static constexpr int UnitRowToBoardRow(int row) { return row + 1; }
    static constexpr int BoardRowToUnitRow(int row) { return row - 1; }
    /// Column and row of a cell of the party, from 0: from the left, and from the front.
    static Cell PlayerCellToIndex(Cell cell) { return {cell.x + 1, -cell.y}; }
    static Cell IndexToPlayerCell(Cell index) { return {index.x - 1, -index.y}; }
    /// Slots count the enemies' half from 1 to 9, row by row from the front; any other is (0, 0).
    static Cell SlotToUnitCell(int slot);
    static engine::Vector3 CellToWorld(Cell unitCell);
    /// Of a place between two cells.
    static engine::Vector3 CellToWorld(engine::Vector2 unitCell);
    static engine::Vector3 BoardCellToWorld(Cell cell);
    /// The middle of all that a unit covers.
    static engine::Vector3 RectCenterWorld(Cell unitCell, Cell size, const engine::Vector3& offset);

    // Halves. `playerSide` tells on which one somebody stands.

    /// The corners; both belong to it.
    struct Bounds {
        Cell min;
        Cell max;
    };
    static constexpr Bounds GetBoardBounds() { return {{-1, -2}, {1, 4}}; }
    static constexpr Bounds GetSideBounds(bool playerSide) {
        return playerSide ? Bounds{{-1, -2}, {1, 0}} : Bounds{{-1, 1}, {1, 3}};
    }
    static constexpr Bounds GetOpposingSideBounds(bool playerSide) {
        return GetSideBounds(!playerSide);
    }
    static Cell Clamp(Cell cell, const Bounds& bounds);
    /// Towards the other half.
    static constexpr Cell ForwardDirection(bool playerSide) { return {0, playerSide ? 1 : -1}; }

    static bool IsOnPlayerHalf(Cell cell, bool ignoreBounds = false);
    static bool IsOnEnemyHalf(Cell cell, bool ignoreBounds = false);
    static bool IsOnOwnHalf(Cell cell, bool playerSide, bool ignoreBounds = false);
    static bool IsOnOpposingHalf(Cell cell, bool playerSide, bool ignoreBounds = false);
    static bool IsOutside(Cell cell);
    static bool IsOutsideEnemyHalf(Cell cell) { return !IsOnEnemyHalf(cell); }
    /// One of the nine cells opposite.
    static Cell RandomCell(bool playerSide);

    // Rows and columns. What lies behind a half counts as its back row.

    static constexpr bool IsEnemyRow(Cell cell) { return cell.y >= 1 && cell.y <= 3; }
    static constexpr bool IsPlayerRow(Cell cell) { return cell.y >= -2 && cell.y <= 0; }
    static constexpr bool IsFrontRow(bool playerSide, Cell cell) {
        return cell.y == (playerSide ? 0 : 1);
    }
    static constexpr bool IsMiddleRow(bool playerSide, Cell cell) {
        return cell.y == (playerSide ? -1 : 2);
    }
    static constexpr bool IsBackRow(bool playerSide, Cell cell) {
        return playerSide ? cell.y <= -2 : cell.y >= 3;
    }
    static constexpr bool IsLeftColumn(int x) { return x < 0; }
    static constexpr bool IsRightColumn(int x) { return x > 0; }

    // Who stands where. Fallen characters are found only when asked for, dead units for as long as
    // they are registered.

    static TargetRef GetTargetAt(Cell cell, bool includeDead);
    /// By where they are on their way just now; patterns hit by this.
    static TargetRef GetTargetAtCurrentPosition(Cell cell, bool includeDead);
    /// Row by row towards the party (or away from it), left to right. Whoever covers several of the
    /// cells comes several times.
    static std::vector<TargetRef> GetTargetsInRect(bool upward, Cell from, Cell to);
    /// Nobody but the owner is met while a rectangle of this size goes from one cell to the other.
    static bool IsSweepClearOfOthers(const ActionOwner& owner, Cell from, Cell to, Cell size);
    static bool IsEnemyFrontRowEmpty();

    // A character can step to a cell of his half where nobody stands or lies.

    static bool CanMoveUp(Cell cell);
    static bool CanMoveDown(Cell cell);
    static bool CanMoveLeft(Cell cell);
    static bool CanMoveRight(Cell cell);

    // Where an enemy goes next; nothing when it is to stay.

    /// Beside or nearer to a comrade who is hurt.
    static std::optional<Cell> FindStepTowardWoundedAlly(const UnitBase& unit);
    /// Aside, when somebody stands in front.
    static std::optional<Cell> FindSideStep(Cell cell);
    /// A column on which no comrade stands between here and the party's back row.
    static std::optional<Cell> FindClearColumn(Cell cell, Cell extent);
    /// One that leads to a character.
    static std::optional<Cell> FindColumnWithPlayer(Cell cell, Cell extent);
    /// The one whose character is nearest, with no comrade between.
    static std::optional<Cell> FindColumnWithNearestPlayer(Cell cell, Cell extent);
    /// A column nearer to a character who can't act.
    static std::optional<Cell> FindColumnTowardFlagged(Cell cell, Cell extent);
    static Cell RandomOtherColumn(Cell cell);
};

}  // namespace game
