#include "engine/math/random.h"

#include <gtest/gtest.h>

#include <array>
#include <climits>
#include <unordered_set>

#include "engine/math/guid.h"
#include "engine/math/near.h"

namespace engine {
namespace {

constexpr int draws = 20000;

TEST(Random, TheSameSeedGivesTheSameNumbersEvenIfGuidsAreCreated) {
    Random::InitState(7);
    const int first = Random::Range(0, INT_MAX);
    const int second = Random::Range(0, INT_MAX);
    const Guid id = Guid::NewGuid();

    Random::InitState(7);
    EXPECT_EQ(Guid::NewGuid(), id);
    EXPECT_EQ(Random::Range(0, INT_MAX), first);
    EXPECT_EQ(Random::Range(0, INT_MAX), second);

    Random::InitState(8);
    EXPECT_NE(Random::Range(0, INT_MAX), first);
}

TEST(Random, IntegerRangesAreUniformAndExcludeTheMaximum) {
    std::array<int, 5> counts{};
    for (int i = 0; i < draws; ++i) ++counts.at(Random::Range(-2, 3) + 2);
    for (int count : counts) EXPECT_NEAR(count, draws / 5, 250);
}

TEST(Random, RangesMayBeEmptyReversedOrHuge) {
    EXPECT_EQ(Random::Range(4, 4), 4);
    EXPECT_EQ(Random::Range(4, -4), 4);
    EXPECT_EQ(Random::Range(0.1f, 0.1f), 0.1f);

    bool below = false, above = false;
    for (int i = 0; i < 100; ++i) {
        const int huge = Random::Range(INT_MIN, INT_MAX);
        below |= huge < -1000000;
        above |= huge > 1000000;

        const float reversed = Random::Range(3.0f, -1.0f);
        EXPECT_TRUE(reversed >= -1.0f && reversed <= 3.0f);
    }
    EXPECT_TRUE(below && above);
}

TEST(Random, DirectionsPointsAndRotationsAreUniform) {
    Vector3 directions, points, turned;
    int polar = 0, inner = 0, steep = 0;
    for (int i = 0; i < draws; ++i) {
        const Vector3 direction = Random::onUnitSphere();
        ASSERT_NEAR(direction.magnitude(), 1.0f, 1e-5f);
        directions += direction;
        polar += std::abs(direction.y) > 0.5f;

        const Vector3 point = Random::insideUnitSphere();
        points += point;
        inner += point.magnitude() < 0.5f;

        const Quaternion rotation = Random::rotation();
        ASSERT_NEAR(Quaternion::Dot(rotation, rotation), 1.0f, 1e-5f);
        const Vector3 ahead = rotation * Vector3::forward;
        turned += ahead;
        steep += std::abs(ahead.y) > 0.5f;
    }
    EXPECT_TRUE(Near(directions / draws, Vector3::zero, 0.03f));
    EXPECT_TRUE(Near(points / draws, Vector3::zero, 0.03f));
    EXPECT_TRUE(Near(turned / draws, Vector3::zero, 0.03f));
    EXPECT_NEAR(polar, draws / 2, 300);
    EXPECT_NEAR(inner, draws / 8, 200);
    EXPECT_NEAR(steep, draws / 2, 300);
}

TEST(RandomGenerator, ReturnsUniformNumbersInTheRange) {
    RandomGenerator generator(3);
    double sum = 0.0;
    std::array<int, 3> counts{};
    for (int i = 0; i < draws; ++i) {
        const double value = generator.NextDouble();
        ASSERT_TRUE(value >= 0.0 && value < 1.0);
        sum += value;
        ++counts.at(generator.Next(3));
    }
    EXPECT_NEAR(sum / draws, 0.5, 0.01);
    for (int count : counts) EXPECT_NEAR(count, draws / 3, 300);
    EXPECT_EQ(generator.Next(0), 0);
    EXPECT_NE(RandomGenerator().NextBits(), RandomGenerator().NextBits());
}

TEST(Guid, GuidsOfOneSeedAreUniqueAndInRandomOrder) {
    std::unordered_set<Guid> ids;
    int ascending = 0;
    Guid before;
    EXPECT_TRUE(before.IsEmpty());
    for (int i = 0; i < draws; ++i) {
        const Guid id = Guid::NewGuid();
        EXPECT_EQ(id.high >> 12 & 0xf, 4u);
        EXPECT_EQ(id.low >> 62, 2u);
        ids.insert(id);
        ascending += before < id;
        before = id;
    }
    EXPECT_EQ(ids.size(), static_cast<size_t>(draws));
    EXPECT_NEAR(ascending, draws / 2, 300);
}

}  // namespace
}  // namespace engine
