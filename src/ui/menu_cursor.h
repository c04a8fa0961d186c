#pragma once

#include "ui/row_cursor.h"

namespace game {

/// For rows that stand below each other. Those that are off are passed over.
class MenuCursor : public RowCursor {
public:
    /// `onConfirm` clears it when it refuses, and plays what it likes.
    bool playConfirmSound = true;

    /// For a row that is off, the next one that is on.
    void Select(int index, bool sound) override;
    // The callbacks come first: what they do decides what is heard.
    void Confirm() override;
    void Cancel() override;
};

/// A `MenuCursor` for rows that stand side by side, as upright cards do.
class HorizontalMenuCursor : public MenuCursor {
protected:
    bool IsPrevious() const override;
    bool IsNext() const override;
};

/// Chooses from the cells of a grid, which are counted row by row. `Select` takes also a cell that
/// is off, and the player can confirm while no cell is selected.
class GridCursor : public RowCursor {
public:
    void Init(std::vector<engine::Ref<UiRowWidget>> items, int columnCount, int rowCount);

protected:
    engine::Vector2Int ReadWay() const override;
    int Step(int index, engine::Vector2Int way) const override;
    bool CanConfirm() const override { return true; }

private:
    int columnCount_ = 0;
    int rowCount_ = 0;
};

}  // namespace game
