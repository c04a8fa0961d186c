#include "screens/bag/item_grid_view.h"

#include <cmath>

#include "core/core_utilities.h"
#include "engine/canvas/rect_transform_utility.h"
#include "engine/object/rect_transform.h"
#include "input/device_input.h"
#include "progression/items/inventory_storage.h"
#include "ui/window.h"

namespace game {

using engine::RectTransform;
using engine::Vector2;

namespace {

constexpr float cellSize = 180.0f;
constexpr float gap = 8.0f;

Vector2 ToVector2(ItemGridView::Cell cell) {
    return {static_cast<float>(cell.x), static_cast<float>(cell.y)};
}

}  // namespace

void ItemGridView::Init(Window& window, const std::string& path, InventoryStorage& storage) {
    storage_ = &storage;
    cells_ = window.FindComponent<RectTransform>(path);
    const auto sample = window.FindComponent<RectTransform>(path + "/Hollows/Cell");
    item_ = window.FindComponent<RectTransform>(path + "/Things/Item");
    if (!window.HasAllParts()) return;

    const Cell size = storage.GetSize();
    cells_->SetSizeDelta(ToVector2(size) * cellSize);
    for (int y = 0; y < size.y; ++y) {
        for (int x = 0; x < size.x; ++x) {
            const auto cell =
                x + y == 0 ? sample : engine::Object::Instantiate(sample, sample->parent());
            cell->SetAnchoredPosition(CellCenter({x, y}, {1, 1}));
        }
    }
}

void ItemGridView::Refresh(const InventoryStack* carried) {
    size_t shown = 0;
    for (auto& [id, stack] : storage_->Stacks()) {
        if (stack.IsMoney() || &stack == carried) continue;
        if (shown == icons_.size()) {
            icons_.emplace_back(engine::Object::Instantiate(item_, item_->parent()));
        }
        const ItemIcon& icon = icons_[shown++];
        icon.Show(stack);
        icon.Root()->SetAnchoredPosition(CellCenter(stack.Cell, stack.Footprint));
    }
    for (; shown < icons_.size(); ++shown) icons_[shown].Hide();
}

bool ItemGridView::Contains(Cell cell, Cell size) const {
    const Cell all = storage_->GetSize();
    return cell.x >= 0 && cell.y >= 0 && cell.x + size.x <= all.x && cell.y + size.y <= all.y;
}

ItemGridView::Cell ItemGridView::CellAt(Vector2 point) {
    return {static_cast<int>(std::floor(point.x / cellSize)),
            static_cast<int>(std::floor(-point.y / cellSize))};
}

Vector2 ItemGridView::CellCenter(Cell cell, Cell size) {
    const Vector2 center = (ToVector2(cell) + ToVector2(size) / 2) * cellSize;
    return {center.x, -center.y};
}

Vector2 ItemGridView::SizeOf(Cell size) { return ToVector2(size) * cellSize - Vector2{gap, gap}; }

Vector2 ItemGridView::PointerLocal() const {
    return engine::RectTransformUtility::ScreenPointToLocalPointInRectangle(
               *cells_, DeviceInput::GetPointerPosition(), nullptr)
        .value();
}

engine::Vector3 ItemGridView::ToWorld(Vector2 point) const {
    return cells_->TransformPoint({point.x, point.y, 0.0f});
}

}  // namespace game
