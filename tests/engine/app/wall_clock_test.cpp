#include "engine/app/wall_clock.h"

#include <gtest/gtest.h>

#include <chrono>

#include "environment.h"

namespace engine {
namespace {

TEST(WallClock, SleepAdvancesAStoppedClock) {
    const Variable zone("TZ", "JST-9");
    WallClock::StopAt({2024, 2, 29, 23, 59, 59});

    for (int i = 0; i < 4; ++i) WallClock::Sleep(0.25f);

    EXPECT_EQ(WallClock::utcNow(), (DateTime{2024, 3, 1, 0, 0, 0}));
    EXPECT_EQ(WallClock::localNow(), (DateTime{2024, 3, 1, 9, 0, 0}));
}

TEST(WallClock, ReturnsTheSystemTimeByDefault) {
    auto before = std::chrono::system_clock::to_time_t(std::chrono::system_clock::now());
    auto now = WallClock::utcNow().ToSeconds();
    EXPECT_GE(now, before);
    EXPECT_LE(now, before + 2);
}

}  // namespace
}  // namespace engine
