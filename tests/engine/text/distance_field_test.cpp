#include "engine/text/fonts/distance_field.h"

#include <gtest/gtest.h>

#include <cmath>
#include <functional>

namespace engine {
namespace {

/// A function that returns the distance from a point to the edge of a shape; negative for points
/// outside the shape.
using Shape = std::function<float(float x, float y)>;

/// Returns how much of each pixel the shape covers, from 0 to 255.
GrayBitmap Cover(const Shape& depth, int size) {
    constexpr int steps = 16;
    GrayBitmap bitmap{size, size, {}};
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            int inside = 0;
            for (int i = 0; i < steps * steps; ++i) {
                inside += depth(x + (i % steps + 0.5f) / steps - 0.5f,
                                y + (i / steps + 0.5f) / steps - 0.5f) > 0.0f;
            }
            bitmap.pixels.push_back(static_cast<uint8_t>(inside * 255 / (steps * steps)));
        }
    }
    return bitmap;
}

TEST(DistanceField, StoresTheDistanceToTheEdgeOfAShape) {
    struct Case {
        const char* name;
        Shape depth;
    };
    for (const auto& [name, depth] : {
             Case{"disc",
                  [](float x, float y) { return 14.3f - std::hypot(x - 19.7f, y - 20.2f); }},
             Case{"slope",
                  [](float x, float y) { return 0.6f * (x - 20.0f) + 0.8f * (y - 19.7f); }},
             Case{"bar between pixels", [](float x, float) { return 6.0f - std::abs(x - 19.5f); }},
             Case{"stroke thinner than two pixels",
                  [](float x, float y) { return 0.8f - std::abs(0.8f * x - 0.6f * y - 4.1f); }},
             Case{"nothing", [](float, float) { return -100.0f; }},
         }) {
        constexpr int fieldSize = 40;
        constexpr int spread = 4;
        const GrayBitmap field = MakeDistanceField(Cover(depth, fieldSize), spread);
        ASSERT_EQ(field.width, fieldSize + 2 * spread);
        ASSERT_EQ(field.height, fieldSize + 2 * spread);
        // Don't compare pixels near the border, because the bitmap cuts some shapes off there.
        for (int y = 6; y < fieldSize - 6; ++y) {
            for (int x = 6; x < fieldSize - 6; ++x) {
                const float expected = std::clamp(depth(x, y) / spread, -1.0f, 1.0f);
                const float value = field.At(x + spread, y + spread) / 127.5f - 1.0f;
                ASSERT_NEAR(value * spread, expected * spread, 0.15f)
                    << name << ", pixel " << x << ", " << y;
            }
        }
    }
}

}  // namespace
}  // namespace engine
