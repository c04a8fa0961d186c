#include "screens/menus/options_screen.h"

#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "game_world.h"

namespace game {
namespace {

using engine::Key;

class OptionsScreenTest : public testing::Test {
protected:
    void SetUp() override {
        engine::Application::host().dataPath = folder_.path;
        engine::SceneManager::LoadScene("rich_hut");
        world_.RunFrames(50);
        // To the options, and there to the music.
        Press({Key::E, Key::E, Key::E, Key::E, Key::E});
        Press({Key::DownArrow, Key::Enter, Key::DownArrow});
    }

    void Press(std::initializer_list<Key> keys) {
        for (Key key : keys) {
            world_.Tap(key);
            world_.RunFrames(20);
        }
    }

    static int Music() { return GameOptions::Current().audio.music; }

private:
    engine::TemporaryFolder folder_;
    GameWorld world_;
};

TEST_F(OptionsScreenTest, BackFromApplyKeepsTheChanges) {
    const int music = Music();
    Press({Key::LeftArrow, Key::X, Key::Backspace, Key::LeftArrow});
    EXPECT_EQ(Music(), music);
    Press({Key::X, Key::Enter});
    EXPECT_EQ(Music(), music - 2) << "it goes on at the same setting";
}

TEST_F(OptionsScreenTest, AnotherPageKeepsTheChanges) {
    const int music = Music();
    // From "Apply" up to the gamepad's page, into it and out of it.
    Press({Key::LeftArrow, Key::X, Key::UpArrow, Key::Enter, Key::Backspace});
    // Back leads to the page of what was changed, not out of the options.
    Press({Key::Backspace, Key::DownArrow, Key::LeftArrow, Key::X, Key::Enter});
    EXPECT_EQ(Music(), music - 2);
}

}  // namespace
}  // namespace game
