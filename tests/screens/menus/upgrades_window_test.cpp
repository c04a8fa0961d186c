#include "screens/menus/upgrades_window.h"

#include "core/localization.h"
#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "engine/text/rich_text.h"
#include "game_world.h"

namespace game {
namespace {

using engine::GameObject;
using engine::Key;
using engine::RichText;

/// In the hut of somebody who has enough embers for some of them.
class UpgradesWindowTest : public testing::Test {
protected:
    UpgradesWindowTest() {
        engine::Application::host().dataPath = folder_.path;
        world_.emplace();
        engine::SceneManager::LoadScene("rich_hut");
        world_->RunFrames(50);
        for (int entry = 0; entry < 3; ++entry) world_->Tap(Key::E);
        world_->RunFrames(30);
        window_ = GameObject::Find("Interface")->transform()->Find("Upgrades/Window");
    }
    ~UpgradesWindowTest() override { world_.reset(); }

    engine::TemporaryFolder folder_;
    std::optional<GameWorld> world_;
    engine::Ref<engine::Transform> window_;
};

TEST_F(UpgradesWindowTest, TellsOfEachUpgradeWithinItsRoomInEveryLanguage) {
    const auto check = [&](int language) {
        for (auto& text : window_->GetComponentsInChildren<RichText>()) {
            // The last line needs no room below its letters.
            const float room = text->rectTransform()->rect().size().y + text->fontSize() * 0.5f;
            EXPECT_LE(text->preferredHeight(), room) << language << ": " << text->text();
        }
    };
    for (int language = 1; language <= 8; ++language) {
        Localization::SetCurrent(static_cast<GameLanguage>(language));
        // Three rows of nine.
        for (int cell = 1; cell <= 27; ++cell) {
            world_->Tap(Key::RightArrow);
            if (cell % 9 == 0) world_->Tap(Key::DownArrow);
            check(language);
        }
        world_->Tap(Key::Enter);
        check(language);
        world_->Tap(Key::Backspace);
    }
}

TEST_F(UpgradesWindowTest, AClickBesideTheActionsEndsThemButNotOneOnAGreyOne) {
    const auto actions = window_->Find("Actions");
    const auto click = [&](const char* path) {
        const auto place = window_->Find(path)->position();
        world_->Click({place.x, place.y});
        world_->RunFrames(2);
    };
    world_->Tap(Key::Enter);
    ASSERT_TRUE(actions->gameObject()->activeSelf());
    click("Actions/Row2");
    EXPECT_TRUE(actions->gameObject()->activeSelf()) << "it says why nothing can be given back";
    click("Cell12");
    EXPECT_FALSE(actions->gameObject()->activeSelf());
    EXPECT_TRUE(window_->Find("Cell12/Highlight")->gameObject()->activeSelf());
    click("Cell12");
    EXPECT_TRUE(actions->gameObject()->activeSelf());
}

}  // namespace
}  // namespace game
