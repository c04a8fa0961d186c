#include "engine/base/log.h"

#include <gtest/gtest.h>

#include "engine/base/state.h"

namespace engine {
namespace {

TEST(Log, AResetClearsTheLinesAndTheErrorCount) {
    Log::Info("{0} enemies", 3);
    Log::Warning("no clip");
    Log::Error("{0} is missing", "Panel");

    EXPECT_EQ(Log::errorCount(), 1);
    ASSERT_EQ(Log::lines().size(), 3u);
    EXPECT_EQ(Log::lines().front().text, "3 enemies");
    EXPECT_EQ(Log::lines().back().level, Log::Level::Error);
    EXPECT_EQ(Log::lines().back().text, "Panel is missing");

    ResetStates();

    EXPECT_EQ(Log::errorCount(), 0);
    EXPECT_TRUE(Log::lines().empty());
}

}  // namespace
}  // namespace engine
