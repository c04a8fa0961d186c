#include "engine/canvas/draw_order.h"

namespace engine {

DrawOrder::DrawOrder(const Rect& area) : area_(area), cells_(kColumns * kRows) {}

int DrawOrder::Add(const Rect& bounds, uint64_t paint) {
    const auto column = [&](float x) {
        return static_cast<int>(Mathf::InverseLerp(area_.x, area_.xMax(), x) * (kColumns - 1));
    };
    const auto row = [&](float y) {
        return static_cast<int>(Mathf::InverseLerp(area_.y, area_.yMax(), y) * (kRows - 1));
    };
    const auto forCells = [&, left = column(bounds.x), right = column(bounds.xMax()),
                           low = row(bounds.y), high = row(bounds.yMax())](auto call) {
        for (int y = low; y <= high; ++y) {
            for (int x = left; x <= right; ++x) call(cells_[y * kColumns + x]);
        }
    };
    int layer = 0;
    forCells([&](const Cell& cell) {
        layer = std::max(layer, cell.paint == paint ? cell.layer : cell.layer + 1);
    });
    // Whatever comes next in these cells lies above.
    forCells([&](Cell& cell) { cell = {layer, paint}; });
    return layer;
}

}  // namespace engine
