#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/math/color.h"

namespace engine {

/// Pixels row by row, the lowest row first.
struct Bitmap {
    int width = 0;
    int height = 0;
    std::vector<Color32> pixels;

    /// What isn't a whole PNG file raises an `Error`.
    static Bitmap FromPng(std::string_view bytes);
    std::string ToPng() const;
};

}  // namespace engine
