#pragma once

#include <string>
#include <vector>

#include "engine/math/vector.h"
#include "screens/bag/item_icon.h"

namespace game {

class InventoryStorage;
class Window;

/// A bag on the screen, cell by cell. The storage alone says what lies where; money has no place.
class ItemGridView {
public:
    using Cell = engine::Vector2Int;

    /// The window's object at the path is made of the prefab `bag/cells`, and becomes as large as
    /// the storage, which must outlive the view.
    void Init(Window& window, const std::string& path, InventoryStorage& storage);

    /// Shows what is in the storage now, but for what the cursor carries: null for nothing.
    void Refresh(const InventoryStack* carried);

    InventoryStorage& Storage() const { return *storage_; }
    /// All of the rectangle.
    bool Contains(Cell cell, Cell size = {1, 1}) const;

    // Points count from the upper left corner, to the right and up, in units of the canvas.

    /// Also beyond the edges.
    static Cell CellAt(engine::Vector2 point);
    static engine::Vector2 CellCenter(Cell cell, Cell size);
    /// Of what covers so many cells.
    static engine::Vector2 SizeOf(Cell size);

    engine::Vector2 PointerLocal() const;
    engine::Vector3 ToWorld(engine::Vector2 point) const;

private:
    InventoryStorage* storage_ = nullptr;
    engine::Ref<engine::RectTransform> cells_;
    /// Is copied for each icon.
    engine::Ref<engine::RectTransform> item_;
    std::vector<ItemIcon> icons_;
};

}  // namespace game
