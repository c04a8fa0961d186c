#include "showcase/input_overview.h"

#include "engine/app/screen.h"
#include "engine/content/content.h"
#include "engine/input/input_script.h"
#include "engine/scene/scene_manager.h"
#include "engine/text/rich_text.h"
#include "game_world.h"
#include "input/device_code.h"
#include "input/input_actions.h"

namespace game {
namespace {

TEST(InputOverview, BindsTheNextPressedKeyToTheClickedAction) {
    GameWorld world;
    engine::Screen::SetResolution(1280, 720, engine::FullScreenMode::Windowed);
    engine::SceneManager::LoadScene("input_test");
    auto script = engine::InputScript::Load(engine::Content::folder() + "/scenes/input_test.input");
    for (int frame = 0; frame < 120; ++frame) {
        script.PlayNextFrame();
        world.RunFrames(1);
    }
    EXPECT_EQ(InputActions::GetBinding(InputAction::BattleItem).key1, DeviceCode::E);
    EXPECT_EQ(InputActions::GetBinding(InputAction::ActionButton0).key1, DeviceCode::C);
    EXPECT_EQ(engine::Object::FindObjectOfType<InputOverview>()->message->text(),
              "Battle Item now uses E. Action Button 0 now uses C.");
}

}  // namespace
}  // namespace game
