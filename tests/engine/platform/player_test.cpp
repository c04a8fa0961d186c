#include "engine/platform/player.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

int ExitCode(std::vector<const char*> options) {
    options.insert(options.begin(), {"player", "--headless", "--frames", "3"});
    return RunPlayer(static_cast<int>(options.size()), options.data(),
                     {.title = "Test", .firstScene = ""});
}

TEST(Player, SucceedsOnlyWithoutAnError) {
    EXPECT_EQ(ExitCode({}), 0);
    EXPECT_EQ(ExitCode({"--scene", "Missing"}), 1);
    EXPECT_EQ(ExitCode({"--input", "Missing"}), 1);
    EXPECT_EQ(ExitCode({"--nonsense"}), 1);
    EXPECT_EQ(ExitCode({}), 0);
}

}  // namespace
}  // namespace engine
