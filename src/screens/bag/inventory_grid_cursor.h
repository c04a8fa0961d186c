#pragma once

#include <optional>
#include <vector>

#include "engine/math/guid.h"
#include "screens/bag/item_grid_view.h"

namespace game {

/// Points into grids of items that lie side by side, by keys, gamepad and pointer, and carries
/// things within them and from one to the other. What it carries stays in its storage until it is
/// put down: so it has one place at any time.
class InventoryGridCursor {
public:
    using Cell = ItemGridView::Cell;

    /// The window has `Cursor`, and `Carried`, which is made of the prefab `bag/item` and has a
    /// `Blocked`.
    void Init(Window& window);
    /// From the left to the right. It starts on the first cell of the first one, with empty hands.
    void SetGrids(std::vector<ItemGridView*> grids);

    // In each frame in which the player's input is meant for it.

    void Move();
    /// Picks up, puts down, puts back or sends across. True when it has used what the player did.
    bool Act();

    bool IsCarrying() const { return carried_.has_value(); }
    bool IsIn(const ItemGridView& grid) const { return grid_ == &grid; }
    /// Where it was. Nothing happens while the hands are empty.
    void PutBack();
    /// What it carries, or else points at; null for nothing.
    const InventoryStack* GetThing() const;

private:
    struct Carried {
        ItemGridView* from;
        engine::Guid id;
        /// Where the cursor was.
        Cell cell;
        /// From the hand to the middle of the thing.
        engine::Vector2 grip;
        /// By the mouse button, which is still down. Over another cell, its release puts it down.
        bool isDragged;
    };

    void FollowPointer();
    void Step(Cell way);
    void PickUp(bool byMouse);
    /// False where it doesn't fit.
    bool PutDown();
    void Drop();
    void QuickTransfer();
    void GoToNextThing();
    void RefreshGrids();
    void UpdateVisuals();

    std::vector<ItemGridView*> grids_;
    ItemGridView* grid_ = nullptr;
    /// What is carried would have its upper left cell here. The pointer also leads beyond the
    /// edges.
    Cell cell_;
    std::optional<Carried> carried_;
    /// The middle of what is carried.
    engine::Vector2 place_;

    engine::Ref<engine::RectTransform> frame_;
    ItemIcon icon_;
    engine::Ref<engine::GameObject> blocked_;
};

}  // namespace game
