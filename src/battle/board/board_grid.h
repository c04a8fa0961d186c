#pragma once

#include <array>
#include <optional>
#include <vector>

#include "battle/board/target.h"
#include "engine/math/vector.h"

namespace game {

class ActionOwner;

/// The battle board. Enemies and party have three rows of three cells each.
///
///      x = -1  0  1
///     y =  3  . . .  the enemies' back row
///          2  . . .
///          1  . . .  the enemies' front row
///          0  . . .  the party's front row
///         -1  . . .
///         -2  . . .  the party's back row
///
/// Most functions use these board cells. Enemies (units) store unit cells: `y` is lower by 1, so
/// that 0 is their front row. The position of a large unit is its cell with the lowest x and y. Row
/// 4, behind the enemies, belongs to the board but to neither half.
class BoardGrid {
public:
    using Cell = engine::Vector2Int;

    /// The cells of the party's half, column by column, each from front to back. `EnemyCells` has
    /// the same order.
    static constexpr std::array<Cell, 9> PlayerCells{
        {{-1, 0}, {-1, -1}, {-1, -2}, {0, 0}, {0, -1}, {0, -2}, {1, 0}, {1, -1}, {1, -2}}};
    static constexpr std::array<Cell, 9> EnemyCells{
        {{-1, 1}, {-1, 2}, {-1, 3}, {0, 1}, {0, 2}, {0, 3}, {1, 1}, {1, 2}, {1, 3}}};

    // Conversions between cells, slots and positions. Positions are in the local space of the
    // `UnitManager`'s object, despite the names of these functions.

    static Cell UnitCellToBoardCell(Cell cell) { return {cell.x, cell.y + 1}; }
    static Cell BoardCellToUnitCell(Cell cell) { return {cell.x, cell.y - 1}; }
    static constexpr int UnitRowToBoardRow(int row) { return row + 1; }
    static constexpr int BoardRowToUnitRow(int row) { return row - 1; }
    /// Converts a board cell of the party to column (0 is left) and row (0 is the front).
    static Cell PlayerCellToIndex(Cell cell) { return {cell.x + 1, -cell.y}; }
    static Cell IndexToPlayerCell(Cell index) { return {index.x - 1, -index.y}; }
    /// Returns the unit cell of a slot. Slots 1 to 9 number the enemies' half row by row, from the
    /// front. Returns (0, 0) for any other number.
    static Cell SlotToUnitCell(int slot);
    static engine::Vector3 CellToWorld(Cell unitCell);
    /// Converts the position of a moving unit, which can lie between two unit cells.
    static engine::Vector3 CellToWorld(engine::Vector2 unitCell);
    static engine::Vector3 BoardCellToWorld(Cell cell);
    /// Returns the centre of the cells that a unit covers, plus `offset`. Cells of the outer
    /// columns count as one unit nearer to the middle of the board.
    static engine::Vector3 RectCenterWorld(Cell unitCell, Cell size, const engine::Vector3& offset);

    // Halves of the board. `playerSide` is true for the party, and false for the enemies.

    /// A rectangle of cells from `min` to `max`, both included.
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
    /// Returns the step from a cell to the next one in the direction of the opponents.
    static constexpr Cell ForwardDirection(bool playerSide) { return {0, playerSide ? 1 : -1}; }

    // With `ignoreBounds`, cells behind or beside a half count as part of it.

    static bool IsOnPlayerHalf(Cell cell, bool ignoreBounds = false);
    static bool IsOnEnemyHalf(Cell cell, bool ignoreBounds = false);
    static bool IsOnOwnHalf(Cell cell, bool playerSide, bool ignoreBounds = false);
    static bool IsOnOpposingHalf(Cell cell, bool playerSide, bool ignoreBounds = false);

    /// Returns whether the cell isn't on the board at all.
    static bool IsOutside(Cell cell);
    static bool IsOutsideEnemyHalf(Cell cell) { return !IsOnEnemyHalf(cell); }
    /// Returns a random cell of the opponents' half: the enemies' half if `playerSide` is true.
    static Cell RandomCell(bool playerSide);

    // Rows and columns. `IsBackRow` is true for cells behind the back row, too.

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

    // Search for characters and units. Dead characters are found only with `includeDead`. Dead
    // units are found until their death animation has ended.

    /// Returns who stands on the cell or is moving to it, or a reference to nobody.
    static TargetRef GetTargetAt(Cell cell, bool includeDead);
    /// Like `GetTargetAt`, but finds moving characters and units on the cell where the player sees
    /// them now, not on their destination. Actions use this function to find their targets.
    static TargetRef GetTargetAtCurrentPosition(Cell cell, bool includeDead);
    /// Returns the living characters and the units in a rectangle, row by row from `from` to `to`.
    /// `upward` must be true if `to.y` is greater than `from.y`, and false if it is less. A large
    /// unit is returned once for each of its cells.
    static std::vector<TargetRef> GetTargetsInRect(bool upward, Cell from, Cell to);
    /// Returns whether nobody but `owner`, who covers `size` cells, stands in the rectangle between
    /// the two cells. A diagonal move needs the whole rectangle free.
    static bool IsSweepClearOfOthers(const ActionOwner& owner, Cell from, Cell to, Cell size);
    static bool IsEnemyFrontRowEmpty();

    // Each of these functions returns whether the next cell in the direction of its name is an
    // empty cell of the party's half. A cell with a dead character isn't empty.

    static bool CanMoveUp(Cell cell);
    static bool CanMoveDown(Cell cell);
    static bool CanMoveLeft(Cell cell);
    static bool CanMoveRight(Cell cell);

    // These functions find the board cell to which an enemy should move, or return `nullopt` if
    // there is none. `cell` is the enemy's position and `extent` its size minus 1. An ally is
    // another enemy unit.

    /// Finds the next cell on the way to a wounded ally who stands in the same row or a
    /// neighbouring row. Returns the unit's own cell if the ally is at most one column away.
    static std::optional<Cell> FindStepTowardWoundedAlly(const UnitBase& unit);
    /// If the cell in front of the enemy is occupied, finds a free cell to its left or right. The
    /// cell in front of this free cell must also be free.
    static std::optional<Cell> FindSideStep(Cell cell);
    /// Finds the nearest column in which no ally stands in front of the enemy.
    static std::optional<Cell> FindClearColumn(Cell cell, Cell extent);
    /// Finds the nearest column in which a living character stands.
    static std::optional<Cell> FindColumnWithPlayer(Cell cell, Cell extent);
    /// Finds the column of the frontmost character whom the enemy could attack straight ahead,
    /// without an ally in between.
    static std::optional<Cell> FindColumnWithNearestPlayer(Cell cell, Cell extent);
    /// Finds the next cell on the way to the column of a character who can't act because of a
    /// status effect. If there is no such character, returns the result of `FindColumnWithPlayer`.
    static std::optional<Cell> FindColumnTowardFlagged(Cell cell, Cell extent);
    /// Returns a cell in the same row, but in a random other column. The cell may be occupied.
    static Cell RandomOtherColumn(Cell cell);
};

}  // namespace game
