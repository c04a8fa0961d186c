#include "battle/content_battle.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "battle/scripted_player.h"
#include "engine/math/random.h"
#include "input/input_actions.h"

namespace game {
namespace {

using Device = ScriptedPlayer::Device;

TEST(Fight, IsWonWithKeysAndGamepadInBothModes) {
    for (auto device : {Device::Keyboard, Device::Gamepad}) {
        for (int mode : {0, 1}) {
            ContentBattle world;
            engine::Random::InitState(1);
            if (mode == 1) InputActions::ToggleMode();
            world.Begin(101);
            ScriptedPlayer player(world.battle, fairSkill, 1, device);
            EXPECT_EQ(world.Fight(&player), Battle::Result::Won)
                << static_cast<int>(device) << ' ' << mode;
        }
    }
}

TEST(Fight, IsLostByWhoDoesNothing) {
    ContentBattle world;
    engine::Random::InitState(1);
    world.Begin(101);
    EXPECT_EQ(world.Fight(nullptr), Battle::Result::Lost);
}

}  // namespace
}  // namespace game
