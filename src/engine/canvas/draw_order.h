#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/rect.h"

namespace engine {

/// Divides shapes into layers, so that shapes with the same paint (material and texture) can be
/// drawn in one batch, even if other shapes were added between them. Overlaps are found by the
/// cells of a grid, so shapes that are very close count as overlapping.
class DrawOrder {
public:
    explicit DrawOrder(const Rect& area);

    /// Adds the next shape and returns its layer. Draw the layers one after the other. Within a
    /// layer, draw all shapes with the same paint in one batch: shapes with different paints don't
    /// overlap there.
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
