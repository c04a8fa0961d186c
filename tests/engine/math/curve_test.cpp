#include "engine/math/curve.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/math/gradient.h"

namespace engine {
namespace {

TEST(AnimationCurve, InterpolatesBetweenItsKeysWithTheirSlopes) {
    struct Case {
        const char* name;
        std::vector<Keyframe> keys;
        float time, value;
    };
    constexpr float inf = std::numeric_limits<float>::infinity();
    const Case cases[] = {
        {"on a key", {{0, 0}, {0.25f, 2}, {0.5f, 0}}, 0.25f, 2.0f},
        {"in the middle", {{0, 0}, {0.25f, 2}, {0.5f, 0}}, 0.375f, 1.0f},
        {"straight", {{1, 2, 0, 3}, {5, 14, 3, 0}}, 2.0f, 5.0f},
        {"steep start", {{0, 0.5f, 0, 5}, {1, 2.5f}}, 0.5f, 2.125f},
        {"steep end", {{0, 0}, {2, 0, 4, 0}}, 1.0f, -1.0f},
        {"keys out of order", {{1, 10}, {0, 0}}, 0.5f, 5.0f},
        {"a jump", {{0, 0}, {1, 0}, {1, 4}, {2, 4}}, 1.0f, 4.0f},
        {"a step", {{0, 2, 0, inf}, {1, 5}}, 0.9f, 2.0f},
        {"the end of a step", {{0, 2}, {1, 5, inf, 0}, {2, 5}}, 1.0f, 5.0f},
        {"before", {{0, 3, 9, 9}, {1, 4}}, -5.0f, 3.0f},
        {"after", {{0, 3}, {1, 4, 9, 9}}, 1.5f, 4.0f},
        {"not a number", {{0, 3}, {1, 4}}, std::nanf(""), 3.0f},
        {"one key", {{0.5f, 7, 9, 9}}, 0.6f, 7.0f},
        {"no key", {}, 0.6f, 0.0f},
    };
    for (const Case& c : cases) {
        EXPECT_FLOAT_EQ(AnimationCurve(c.keys).Evaluate(c.time), c.value) << c.name;
    }
    EXPECT_FLOAT_EQ(AnimationCurve().Evaluate(0.25f), 0.15625f);
}

TEST(AnimationCurve, RepeatsBeforeAndAfterItsKeysIfItLoops) {
    AnimationCurve curve({{1, 0, 0, 1}, {3, 2, 1, 0}});
    curve.postWrapMode = WrapMode::Loop;
    EXPECT_FLOAT_EQ(curve.Evaluate(5.5f), 0.5f);
    EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), 0.0f);

    curve.preWrapMode = WrapMode::Loop;
    EXPECT_FLOAT_EQ(curve.Evaluate(0.5f), 1.5f);
}

TEST(Gradient, InterpolatesColorAndAlphaSeparately) {
    Gradient gradient;
    EXPECT_TRUE(gradient.Evaluate(0.3f) == Color::white);

    gradient.SetKeys({{Color::blue, 0.75f}, {Color::red, 0.25f}}, {{1.0f, 0.0f}, {0.0f, 1.0f}});

    EXPECT_TRUE(gradient.Evaluate(0.5f) == Color(0.5f, 0.0f, 0.5f, 0.5f));
    EXPECT_TRUE(gradient.Evaluate(0.1f) == Color(1.0f, 0.0f, 0.0f, 0.9f));
    EXPECT_TRUE(gradient.Evaluate(7.0f) == Color(0.0f, 0.0f, 1.0f, 0.0f));
}

}  // namespace
}  // namespace engine
