#include "engine/platform/player_options.h"

#include <gtest/gtest.h>

#include "error_of.h"

namespace engine {
namespace {

TEST(PlayerOptions, AreReadInAnyOrder) {
    const char* const arguments[] = {"--seed",     "9223372036854775807",
                                     "--headless", "--frames",
                                     "60",         "--size",
                                     "800x600",    "--scene",
                                     "Title",      "--shot",
                                     "end.png",    "--input",
                                     "walk.input"};
    auto options = ReadPlayerOptions(arguments);

    EXPECT_EQ(options.scene, "Title");
    EXPECT_EQ(options.size, Vector2Int(800, 600));
    EXPECT_TRUE(options.headless);
    EXPECT_EQ(options.frames, 60);
    EXPECT_EQ(options.shot, "end.png");
    EXPECT_EQ(options.seed, 9223372036854775807);
    EXPECT_EQ(options.input, "walk.input");
}

TEST(PlayerOptions, TellWhatIsWrong) {
    struct Case {
        std::vector<const char*> arguments;
        std::string error;
    };
    const Case cases[] = {
        {{"--sizes", "1x1"}, "there is no option --sizes."},
        {{"Title"}, "there is no option Title."},
        {{"--headless", "--size"}, "--size needs a value."},
        {{"--size", ""}, "'' is no size like 1280x720."},
        {{"--size", "800"}, "'800' is no size like 1280x720."},
        {{"--size", "800x"}, "'800x' is no size like 1280x720."},
        {{"--size", "800x600x2"}, "'800x600x2' is no size like 1280x720."},
        {{"--size", "0x600"}, "'0x600' is no size like 1280x720."},
        {{"--size", "800x99999"}, "'800x99999' is no size like 1280x720."},
        {{"--frames", "0"}, "'0' is no number of frames."},
        {{"--frames", "1e3"}, "'1e3' is no number of frames."},
        {{"--seed", "dice"}, "'dice' is no seed."},
    };
    for (auto& [arguments, expected] : cases) {
        const std::string error = ErrorOf([&] { ReadPlayerOptions(arguments); });
        EXPECT_TRUE(error.starts_with(expected)) << error << " instead of " << expected;
    }
}

}  // namespace
}  // namespace engine
