#include "screens/menus/upgrades_window.h"

#include "core/localization.h"
#include "data/number_text.h"
#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "engine/text/rich_text.h"
#include "game_world.h"
#include "progression/state/game_state.h"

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
    const auto check = [&] {
        for (auto& text : window_->GetComponentsInChildren<RichText>()) {
            // The last line needs no room below its letters.
            const float room = text->rectTransform()->rect().size().y + text->fontSize() * 0.5f;
            EXPECT_LE(text->preferredHeight(), room) << text->text();
        }
    };
    for (const GameLanguage language : Localization::languages) {
        Localization::SetCurrent(language);
        // Three rows of nine.
        for (int cell = 1; cell <= 27; ++cell) {
            world_->Tap(Key::RightArrow);
            if (cell % 9 == 0) world_->Tap(Key::DownArrow);
            check();
            world_->Tap(Key::Enter);
            check();
            world_->Tap(Key::Backspace);
        }
    }
}

TEST_F(UpgradesWindowTest, WhileActionsAreOpenEachClickCounts) {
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
    EXPECT_TRUE(actions->gameObject()->activeSelf()) << "another one has its own";
    const int embers = GameState::get_Wallet().SecondaryCurrency;
    click("Actions/Row1");
    EXPECT_LT(GameState::get_Wallet().SecondaryCurrency, embers);
    EXPECT_EQ(window_->Find("Cell12/Level")->GetComponent<RichText>()->text(), "1/3");
    click("Cell12");
    click("Sheet/Picture");
    EXPECT_FALSE(actions->gameObject()->activeSelf()) << "beside everything";
}

TEST_F(UpgradesWindowTest, ShowsWhatAnUpgradeWouldChangeBesideWhatIsSo) {
    Localization::SetCurrent(GameLanguage::English);
    const auto read = [&](const char* path) {
        return window_->Find(path)->GetComponent<RichText>()->text();
    };
    const auto more = [](const char* number) { return NumberText::Format(number, 1.0f); };
    const auto choose = [&](const char* cell) {
        const auto place = window_->Find(cell)->position();
        world_->Click({place.x, place.y});
        world_->RunFrames(2);
    };
    choose("Cell26");
    EXPECT_EQ(read("Sheet/Level"), "0 → " + more("1") + "/4");
    // Somebody wears a cloak with pockets.
    EXPECT_TRUE(read("Sheet/About").ends_with("\nNow 42 → " + more("48")));
    choose("Cell11");
    EXPECT_TRUE(read("Sheet/About").ends_with("\nNow 90–140 → " + more("98") + "–" + more("148")));
    world_->Tap(Key::Backspace);
    EXPECT_EQ(read("Sheet/Level"), "(not yours yet)");
    // Not what the bell does itself.
    choose("Cell05");
    EXPECT_TRUE(read("Sheet/About").ends_with("heals all of you by 25%.")) << read("Sheet/About");
}

}  // namespace
}  // namespace game
