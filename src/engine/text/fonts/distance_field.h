#pragma once

#include <cstdint>
#include <vector>

namespace engine {

/// A picture of one byte a pixel, its lowest row first.
struct GrayBitmap {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    uint8_t At(int x, int y) const {
        return x < 0 || y < 0 || x >= width || y >= height ? 0 : pixels[y * width + x];
    }
};

/// Turns how much of each pixel a shape covers into how far each pixel lies from the shape's edge.
/// The field is larger by `spread` pixels on each side. Its values rise from 0, that far outside,
/// to 255, that far inside; the edge lies at 127.5, between the pixels too.
GrayBitmap MakeDistanceField(const GrayBitmap& coverage, int spread);

}  // namespace engine
