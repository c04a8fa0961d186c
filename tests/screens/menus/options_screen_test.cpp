#include "screens/menus/options_screen.h"

#include "core/localization.h"
#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "engine/text/rich_text.h"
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
        Localization::SetCurrent(GameLanguage::English);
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

    /// Whether the player reads this.
    static bool IsTold(const std::string& words) {
        const auto& interface = engine::GameObject::Find("Interface");
        return std::ranges::any_of(interface->GetComponentsInChildren<engine::RichText>(),
                                   [&](auto& text) { return text->text() == words; });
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

TEST_F(OptionsScreenTest, ANewKeyTellsWhomItWasTakenFrom) {
    // To the keyboard's page, and its first action.
    Press({Key::Backspace, Key::DownArrow, Key::DownArrow, Key::Enter, Key::Enter});
    EXPECT_TRUE(IsTold("Press a key for “Confirm”."));
    Press({Key::D});
    EXPECT_TRUE(IsTold("These have changed with it:\nMenu right\nStep right\nPick up, put down"));
    Press({Key::Enter, Key::Enter, Key::Escape});
    EXPECT_TRUE(IsTold("That one is taken."));
}

}  // namespace
}  // namespace game
