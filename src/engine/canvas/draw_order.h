#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/rect.h"

namespace engine {

/// Sorts shapes into layers, to draw them in few batches: all shapes of a layer that have the same
/// paint (material and texture) can be drawn together. Shapes that touch the same cell of a grid
/// count as overlapping.
class DrawOrder {
public:
    explicit DrawOrder(const Rect& area);

    /// Adds the next shape and returns its layer. `paint` identifies its material and texture. Draw
    /// the layers one after the other. Within a layer, draw all shapes with the same paint in one
    /// batch: shapes with different paints don't overlap there.
    int Add(const Rect& bounds, uint64_t paint);

private:
    static constexpr int columns = 128;
    static constexpr int rows = 72;

    struct Cell {
        int layer = -1;
        uint64_t paint = 0;
    };

    Rect area_;
    std::vector<Cell> cells_;
};

}  // namespace engine
