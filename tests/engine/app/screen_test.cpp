#include "engine/app/screen.h"

#include <gtest/gtest.h>

#include "engine/base/event.h"
#include "test_world.h"

namespace engine {
namespace {

TEST(Screen, AppliesANewResolutionInTheNextFrame) {
    TestWorld world;
    int changes = 0;
    Screen::changed().AddListener([&] { ++changes; });
    auto desktop = Screen::display().desktop;

    Screen::SetResolution(3840, 720, FullScreenMode::Windowed);
    EXPECT_EQ(Screen::width(), 1920);

    world.RunFrames(2);
    EXPECT_EQ(Screen::width(), 3840);
    EXPECT_EQ(Screen::height(), 720);
    EXPECT_EQ(Screen::currentResolution(), desktop);
    EXPECT_EQ(changes, 1);

    Screen::SetResolution(1280, 720, FullScreenMode::Exclusive, 144);
    world.RunFrames(1);
    EXPECT_EQ(Screen::currentResolution(), (Resolution{1280, 720, 144}));
}

TEST(Screen, IgnoresNewResolutionsIfTheSizeIsFixed) {
    TestWorld world;
    Screen::display().isFixed = true;
    Screen::SetResolution(1280, 720, FullScreenMode::Window);
    world.RunFrames(1);
    EXPECT_EQ(Screen::width(), 1920);
    EXPECT_EQ(Screen::fullScreenMode(), FullScreenMode::Windowed);
}

TEST(Screen, KeepsARequestedResolutionWhenFullScreenIsSet) {
    TestWorld world;
    Screen::SetResolution(1280, 720, FullScreenMode::MaximizedWindow);
    Screen::SetFullScreen(true);
    world.RunFrames(1);
    EXPECT_EQ(Screen::fullScreenMode(), FullScreenMode::Window);
    EXPECT_EQ(Screen::width(), 1280);

    Screen::SetFullScreen(false);
    world.RunFrames(1);
    EXPECT_EQ(Screen::fullScreenMode(), FullScreenMode::Windowed);
    EXPECT_EQ(Screen::width(), 1280);
}

}  // namespace
}  // namespace engine
