#include "engine/math/vector.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/math/near.h"

namespace engine {
namespace {

TEST(Vector, NearlyEqualVectorsCompareEqual) {
    const Vector3 point{1.0f, 2.0f, 3.0f};
    const Vector3 rounded = point + Vector3{0.000005f, 0.0f, -0.000005f};

    EXPECT_TRUE(point == rounded);
    EXPECT_FALSE(point.Equals(rounded));
    EXPECT_FALSE(point == point + Vector3(0.0f, 0.00002f, 0.0f));
    EXPECT_FALSE(Vector3::zero == Vector3(0.0f, 0.00001f, 0.0f));
}

TEST(Vector, NormalizedReturnsZeroForVeryShortVectors) {
    EXPECT_TRUE(Near(Vector3(0.0f, -0.00002f, 0.0f).normalized(), Vector3::down));
    EXPECT_TRUE(Vector3(0.0f, 0.00001f, 0.0f).normalized().Equals(Vector3::zero));
    EXPECT_TRUE(Vector2(0.00001f, 0.0f).normalized().Equals(Vector2::zero));
}

TEST(Vector, AngleReturns0To180DegreesForAnyVectors) {
    struct Case {
        Vector3 from, to;
        float degrees;
    };
    const Case cases[] = {
        {Vector3::right, Vector3::up * 5.0f, 90.0f},
        {Vector3::up, Vector3::right, 90.0f},
        {Vector3::up, {1.0f, 1.0f, 0.0f}, 45.0f},
        {{0.3f, 0.1f, 0.7f}, {-0.3f, -0.1f, -0.7f}, 180.0f},
        {{0.3f, 0.1f, 0.7f}, {0.3f, 0.1f, 0.7f}, 0.0f},
        {Vector3::zero, Vector3::up, 0.0f},
    };
    for (const Case& c : cases) EXPECT_NEAR(Vector3::Angle(c.from, c.to), c.degrees, 0.05f);
}

TEST(Vector, ProjectOnPlaneAcceptsNormalsOfAnyLength) {
    EXPECT_TRUE(
        Near(Vector3::ProjectOnPlane({1.0f, 2.0f, 3.0f}, {0.0f, 7.0f, 0.0f}), {1.0f, 0.0f, 3.0f}));
    EXPECT_TRUE(
        Near(Vector3::ProjectOnPlane({1.0f, 2.0f, 3.0f}, Vector3::zero), {1.0f, 2.0f, 3.0f}));
}

TEST(Vector, MoveTowardsStopsAtTheTarget) {
    const Vector3 target{3.0f, 4.0f, 0.0f};
    EXPECT_TRUE(Near(Vector3::MoveTowards(Vector3::zero, target, 2.5f), {1.5f, 2.0f, 0.0f}));
    EXPECT_TRUE(Vector3::MoveTowards(Vector3::zero, target, 6.0f).Equals(target));
    EXPECT_TRUE(Vector3::MoveTowards(target, target, 0.0f).Equals(target));
}

TEST(Vector, SmoothDampDoesNotDependOnTheFrameRate) {
    const Vector3 target{10.0f, 0.0f, -4.0f};
    const auto move = [&](int framesPerSecond, float seconds) {
        Vector3 position, velocity{0.0f, 3.0f, 0.0f};
        for (int i = 0; i < framesPerSecond * seconds; ++i) {
            position =
                Vector3::SmoothDamp(position, target, velocity, 0.5f, 1.0f / framesPerSecond);
        }
        return position;
    };

    EXPECT_TRUE(Near(move(10, 0.5f), move(100, 0.5f)));
    EXPECT_LT(Vector3::Distance(move(60, 0.5f), target), Vector3::Distance({}, target) / 2.0f);
    EXPECT_TRUE(Near(move(60, 5.0f), target));
}

TEST(Vector, HashesOfNearbyIntegerVectorsDiffer) {
    std::set<size_t> flat, deep;
    for (int x = -20; x < 20; ++x) {
        for (int y = -20; y < 20; ++y) {
            flat.insert(std::hash<Vector2Int>()({x, y}));
            deep.insert(std::hash<Vector3Int>()({x, 1, y}));
        }
    }
    EXPECT_EQ(flat.size(), 40u * 40u);
    EXPECT_EQ(deep.size(), 40u * 40u);
}

}  // namespace
}  // namespace engine
