#pragma once

#include <string>
#include <vector>

#include "engine/math/vector.h"
#include "screens/bag/item_icon.h"

namespace game {

class InventoryStorage;
class Window;

/// Shows an `InventoryStorage` as a grid of cells, with an icon for each stack. Stacks of money
/// take no cell and aren't shown.
class ItemGridView {
public:
    using Cell = engine::Vector2Int;

    /// Uses the window's object at `path`, which must be made of the prefab `bag/cells`, and gives
    /// it as many cells as `storage` has. The storage must outlive the view.
    void Init(Window& window, const std::string& path, InventoryStorage& storage);

    /// Updates all icons from the storage. Hides the icon of `carried`, the stack that the cursor
    /// carries; null for none.
    void Refresh(const InventoryStack* carried);

    InventoryStorage& Storage() const { return *storage_; }
    /// Returns true if the grid contains the whole rectangle of `size` cells whose upper left cell
    /// is `cell`.
    bool Contains(Cell cell, Cell size = {1, 1}) const;

    // Points are in the grid's local space, in units of the canvas. The origin is the upper left
    // corner, and y grows upwards, so it is negative inside the grid.

    /// Returns the cell at this point. It may lie outside the grid.
    static Cell CellAt(engine::Vector2 point);
    /// Returns the middle of a rectangle of `size` cells whose upper left cell is `cell`.
    static engine::Vector2 CellCenter(Cell cell, Cell size);
    /// Returns the size of an icon that covers `size` cells.
    static engine::Vector2 SizeOf(Cell size);

    engine::Vector2 PointerLocal() const;
    engine::Vector3 ToWorld(engine::Vector2 point) const;

private:
    InventoryStorage* storage_ = nullptr;
    engine::Ref<engine::RectTransform> cells_;
    /// Object from which the icons are copied.
    engine::Ref<engine::RectTransform> item_;
    std::vector<ItemIcon> icons_;
};

}  // namespace game
