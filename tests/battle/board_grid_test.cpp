#include "battle/board/board_grid.h"

#include <gtest/gtest.h>

namespace game {
namespace {

using engine::Vector3;
using Cell = BoardGrid::Cell;

TEST(BoardGrid, ConvertsSlotsToCellsAndCellsToPositions) {
    EXPECT_EQ(BoardGrid::BoardCellToWorld({0, 1}), Vector3(0, 0, 7));
    EXPECT_EQ(BoardGrid::BoardCellToWorld({1, -2}), Vector3(-3.75f, 0, 28));
    int slot = 0;
    for (int row = 1; row <= 3; ++row) {
        for (int x = -1; x <= 1; ++x) {
            const Cell cell{x, row};
            const Cell unitCell = BoardGrid::SlotToUnitCell(++slot);
            EXPECT_EQ(BoardGrid::UnitCellToBoardCell(unitCell), cell);
            EXPECT_EQ(BoardGrid::UnitRowToBoardRow(unitCell.y), row);
            EXPECT_EQ(BoardGrid::BoardRowToUnitRow(row), unitCell.y);
            EXPECT_EQ(BoardGrid::BoardCellToWorld(cell), BoardGrid::CellToWorld(unitCell));
        }
    }
    for (const Cell cell : BoardGrid::PlayerCells) {
        EXPECT_EQ(BoardGrid::IndexToPlayerCell(BoardGrid::PlayerCellToIndex(cell)), cell);
    }
}

TEST(BoardGrid, CentreOfAUnitInAnOuterColumnIsShiftedInwards) {
    struct Case {
        Cell cell;
        Cell size;
        Vector3 middle;
    };
    for (auto& [cell, size, middle] : {
             Case{{0, 0}, {1, 1}, {0, 1, 7}},
             Case{{1, 2}, {1, 1}, {-2.75f, 1, -7}},
             Case{{-1, 0}, {2, 1}, {1.375f, 1, 7}},
             Case{{-1, 0}, {3, 2}, {0, 1, 3.5f}},
         }) {
        EXPECT_EQ(BoardGrid::RectCenterWorld(cell, size, Vector3::up), middle);
    }
}

TEST(BoardGrid, CellsNextToTheEnemiesHalfAreOutsideIt) {
    for (const Cell cell : BoardGrid::EnemyCells) EXPECT_FALSE(BoardGrid::IsOutsideEnemyHalf(cell));
    for (const Cell cell : {Cell{0, 0}, {0, 4}, {-2, 1}, {2, 3}}) {
        EXPECT_TRUE(BoardGrid::IsOutsideEnemyHalf(cell)) << cell.x << ", " << cell.y;
    }
}

}  // namespace
}  // namespace game
