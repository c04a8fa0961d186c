// Actions that move an enemy unit, by the code of their first effect.

#include "battle/actions/battle_action.h"
#include "battle/board/board_grid.h"
#include "battle/enemies/unit_base.h"
#include "core/core_utilities.h"
#include "engine/math/random.h"

namespace game {

namespace {

using Cell = BoardGrid::Cell;

bool IsFreeInside(Cell cell) {
    return BoardGrid::IsOnEnemyHalf(cell) && !BoardGrid::GetTargetAt(cell, false);
}

/// One to the side if that is free, or stays.
Cell Dodge(Cell cell) {
    const int choice = engine::Random::Range(0, 3);
    if (choice == 0) return cell;
    const int side = choice == 1 ? -1 : 1;
    for (int x : {side, -side}) {
        if (IsFreeInside({cell.x + x, cell.y})) return {cell.x + x, cell.y};
    }
    return cell;
}

/// Where it goes. Some come from another cell first.
Cell ChooseTarget(int code, UnitBase& unit) {
    const Cell cell = unit.GetCell();
    const Cell extent = unit.GetSizeOffset();
    auto enterFrom = [&unit](Cell start, Cell target) {
        unit.PlaceAtCell(start);
        return target;
    };
    switch (code) {
        case 900: return {cell.x - 1, cell.y};
        case 901: return {cell.x + 1, cell.y};
        case 902: return Dodge(cell);
        case 903: return BoardGrid::FindClearColumn(cell, extent).value_or(cell);
        case 904: return BoardGrid::FindColumnWithNearestPlayer(cell, extent).value_or(cell);
        case 905: return BoardGrid::FindColumnTowardFlagged(cell, extent).value_or(cell);
        case 906: return BoardGrid::FindSideStep(cell).value_or(cell);
        case 907: return BoardGrid::FindStepTowardWoundedAlly(unit).value_or(cell);
        case 920: return BoardGrid::RandomOtherColumn(cell);
        case 921: return {0, 2};
        case 922: return {0, 3};
        case 923: return {0, 1};
        case 980: return enterFrom({0, 1}, {-1, 1});
        case 981: return enterFrom({0, 1}, {1, 1});
        case 982: return enterFrom({0, 2}, {0, 1});
        case 983: return enterFrom({0, 1}, {0, 2});
        default: return cell;
    }
}

/// A wide unit that goes to the middle stands as near to it as it can.
Cell KeepInside(Cell cell, Cell extent) {
    return CoreUtilities::ClampVector2Int(cell, {-1, 1}, Cell{1, 3} - extent);
}

}  // namespace

void BattleAction::MoveOwner() {
    auto unit = Owner->AsUnit();
    if (!unit) return;
    const Cell target = ChooseTarget(GetMoveCode(), *unit);
    const Cell extent = unit->GetSizeOffset();
    if (unit->IsBoss()) {
        unit->StepToCell(BoardGrid::BoardCellToUnitCell(KeepInside(target, extent)));
        return;
    }
    const Cell cell = unit->GetCell();
    if (target == cell || KeepInside(target, extent) != target) return;
    if (!BoardGrid::IsSweepClearOfOthers(*unit, cell, target, unit->Size)) return;
    unit->MoveToCell(BoardGrid::BoardCellToUnitCell(target));
}

}  // namespace game
