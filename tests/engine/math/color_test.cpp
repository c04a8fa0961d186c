#include "engine/math/color.h"

#include <gtest/gtest.h>

#include <cmath>

namespace engine {
namespace {

TEST(Color, ConvertsToHueSaturationAndValueAndBack) {
    struct Case {
        Color::Hsv hsv;
        Color color;
    };
    const Case cases[] = {
        {{0.0f, 0.9f, 1.0f}, {1.0f, 0.1f, 0.1f}},
        {{1.0f / 6.0f, 1.0f, 1.0f}, Color::yellow},
        {{1.0f / 3.0f, 1.0f, 4.0f}, {0.0f, 4.0f, 0.0f}},
        {{0.5f, 0.5f, 0.8f}, {0.4f, 0.8f, 0.8f}},
        {{2.0f / 3.0f, 1.0f, 1.0f}, Color::blue},
        {{11.0f / 12.0f, 1.0f, 1.0f}, {1.0f, 0.0f, 0.5f}},
        {{0.0f, 0.0f, 0.5f}, Color::gray},
        {{0.0f, 0.0f, 0.0f}, Color::black},
    };
    for (const auto& [hsv, color] : cases) {
        EXPECT_TRUE(Color::HSVToRGB(hsv.h, hsv.s, hsv.v) == color) << hsv.h << " " << hsv.v;
        const Color::Hsv back = Color::RGBToHSV(color);
        EXPECT_NEAR(back.h, hsv.h, 1e-5f);
        EXPECT_NEAR(back.s, hsv.s, 1e-5f);
        EXPECT_NEAR(back.v, hsv.v, 1e-5f);
    }
    EXPECT_TRUE(Color::HSVToRGB(1.0f, 1.0f, 1.0f) == Color::red);
    EXPECT_TRUE(Color::HSVToRGB(0.0f, 1.0f, 4.0f, false) == Color::red);
}

TEST(Color, ConversionTo8BitsRoundsAndClamps) {
    EXPECT_EQ(Color32(Color(0.5f, 7.0f, -1.0f, std::nanf(""))), (Color32{128, 255, 0, 0}));
    EXPECT_EQ(Color32(Color(Color32{1, 99, 200, 254})), (Color32{1, 99, 200, 254}));
}

TEST(Color, GammaConvertsLinearLightToSrgb) {
    EXPECT_TRUE(Color(0.0f, 0.21404114f, 1.0f, 0.3f).gamma() == Color(0.0f, 0.5f, 1.0f, 0.3f));
    EXPECT_NEAR(Color(0.002f, 0.0f, 0.0f).gamma().r, 0.02584f, 1e-5f);
}

TEST(Color, LinearIsTheInverseOfGamma) {
    const Color color(0.002f, 0.21404114f, 1.5f, 0.3f);
    EXPECT_TRUE(color.gamma().linear() == color);
}

}  // namespace
}  // namespace engine
