#include "screens/menus/options_screen.h"

#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "game_world.h"

namespace game {
namespace {

using engine::Key;

TEST(OptionsScreenTest, BackFromApplyKeepsTheChanges) {
    engine::TemporaryFolder folder;
    engine::Application::host().dataPath = folder.path;
    GameWorld world;
    engine::SceneManager::LoadScene("rich_hut");
    world.RunFrames(50);
    const auto press = [&](std::initializer_list<Key> keys) {
        for (Key key : keys) {
            world.Tap(key);
            world.RunFrames(20);
        }
    };
    const int music = GameOptions::Current().audio.music;
    press({Key::E, Key::E, Key::E, Key::E, Key::E});
    press({Key::DownArrow, Key::Enter, Key::DownArrow, Key::LeftArrow});
    press({Key::X, Key::Backspace, Key::LeftArrow});
    EXPECT_EQ(GameOptions::Current().audio.music, music);
    press({Key::X, Key::Enter});
    EXPECT_EQ(GameOptions::Current().audio.music, music - 2) << "it goes on at the same setting";
}

}  // namespace
}  // namespace game
