#include "engine/platform/player.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/file.h"
#include "engine/base/temporary_folder.h"
#include "engine/base/time.h"
#include "engine/graphics/assets/bitmap.h"
#include "environment.h"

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

TEST(Player, StartsTheGameOnceBeforeItsFirstFrame) {
    static std::string frames;
    const char* const options[] = {"player", "--headless", "--frames", "3"};
    const auto start = [] { frames += std::to_string(Time::frameCount()); };
    RunPlayer(4, options, {.title = "Test", .firstScene = "", .start = start});
    EXPECT_EQ(frames, "0");
}

TEST(Player, SaysSoWhenNothingCanBeWritten) {
    const Variable temporary("TMPDIR", "/proc");
    EXPECT_EQ(ExitCode({}), 1);
}

TEST(Player, LogsIntoNoOtherFileWhenItsTerminalIsClosed) {
    const pid_t child = fork();
    if (child == 0) {
        for (int file : {0, 1, 2}) close(file);
        const char* const options[] = {"player", "--help"};
        RunPlayer(2, options, {.title = "Test", .firstScene = ""});
        _exit(dup(0));
    }
    int status = 0;
    waitpid(child, &status, 0);
    ASSERT_TRUE(WIFEXITED(status));
    EXPECT_GE(WEXITSTATUS(status), 3) << "the number that the next file gets";
    EXPECT_LT(WEXITSTATUS(status), 255);
}

TEST(Player, KeepsTheLastFrameAsAPicture) {
    TemporaryFolder folder;
    auto path = folder / "shot.png";
    EXPECT_EQ(ExitCode({"--size", "32x18", "--shot", path.c_str()}), 0);

    auto picture = Bitmap::FromPng(File::Read(path).value());
    EXPECT_EQ(picture.width, 32);
    EXPECT_EQ(picture.height, 18);
}

}  // namespace
}  // namespace engine
