#include "engine/canvas/draw_order.h"

namespace engine {

DrawOrder::DrawOrder(const Rect& area) : area_(area), cells_(columns * rows) {}

int DrawOrder::Add(const Rect& bounds, uint64_t paint) {
    // Clamp positions outside the area to the cells at the area's edge. A position that is NaN
    // counts as the first cell.
    const auto cell = [](float start, float size, float place, int count) {
        const float share = (place - start) / size;
        return share > 0.0f ? static_cast<int>(std::min(share, 1.0f) * (count - 1)) : 0;
    };
    const auto column = [&](float x) { return cell(area_.x, area_.width, x, columns); };
    const auto row = [&](float y) { return cell(area_.y, area_.height, y, rows); };
    const auto forCells = [&, left = column(bounds.x), right = column(bounds.xMax()),
                           low = row(bounds.y), high = row(bounds.yMax())](auto call) {
        for (int y = low; y <= high; ++y) {
            for (int x = left; x <= right; ++x) call(cells_[y * columns + x]);
        }
    };
    int layer = 0;
    forCells([&](const Cell& cell) {
        layer = std::max(layer, cell.paint == paint ? cell.layer : cell.layer + 1);
    });
    // Store the shape in the cells that it touches, so that later shapes there get a higher layer
    // if their paint differs.
    forCells([&](Cell& cell) { cell = {layer, paint}; });
    return layer;
}

}  // namespace engine
