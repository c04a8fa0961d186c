#include "screens/menus/upgrades_window.h"

#include "data/localization.h"
#include "engine/text/rich_text.h"
#include "game_world.h"

namespace game {
namespace {

using engine::GameObject;
using engine::Key;
using engine::RichText;

TEST(UpgradesWindowTest, TellsOfEachUpgradeWithinItsRoomInEveryLanguage) {
    GameWorld world;
    engine::SceneManager::LoadScene("rich_hut");
    world.RunFrames(50);
    for (int entry = 0; entry < 3; ++entry) world.Tap(Key::E);
    world.RunFrames(30);
    const auto window = GameObject::Find("Interface")->transform()->Find("Upgrades/Window");
    for (int language = 1; language <= 8; ++language) {
        Localization::SetCurrent(static_cast<GameLanguage>(language));
        // Three rows of nine.
        for (int cell = 1; cell <= 27; ++cell) {
            world.Tap(Key::RightArrow);
            if (cell % 9 == 0) world.Tap(Key::DownArrow);
            for (auto& text : window->GetComponentsInChildren<RichText>()) {
                // The last line needs no room below its letters.
                const float room = text->rectTransform()->rect().size().y + text->fontSize() * 0.5f;
                EXPECT_LE(text->preferredHeight(), room) << language << ": " << text->text();
            }
        }
    }
}

}  // namespace
}  // namespace game
