#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/rect.h"

namespace engine {

/// Finds which things can be drawn together although others come between them: those that nothing
/// in between touches. It looks at cells of the area, so near neighbours count as touching.
class DrawOrder {
public:
    explicit DrawOrder(const Rect& area);

    /// The layer of the thing that comes next. Things of one layer and one paint can be drawn
    /// together, then those of other paints, then the next layer.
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
