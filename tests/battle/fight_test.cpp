#include "battle/content_battle.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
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

// A party that has lost can't win any more, not even while its last enemy falls.
TEST(Fight, IsLostWhenBothSidesFallTogether) {
    ContentBattle world;
    world.Begin(101);
    world.Step(nullptr);
    for (auto& unit : UnitManager::Instance()->GetAllUnits()) {
        unit->TakeDamage(99999, DamageKind::Hit);
    }
    EXPECT_EQ(world.Fight(nullptr, 1.0f), Battle::Result::Running);
    for (auto& player : PlayerRoster::Instance()->GetAllPlayers(true)) {
        player->TakeDamage(999, DamageKind::Hit);
    }
    EXPECT_EQ(world.Fight(nullptr), Battle::Result::Lost);
    EXPECT_EQ(world.Step(nullptr), Battle::Result::None);
}

TEST(Fight, LeavesExperienceAndAPartyThatIsReadyAgain) {
    ContentBattle world;
    engine::Random::InitState(1);
    world.Begin(101);
    ScriptedPlayer player(world.battle, fairSkill, 1);
    ASSERT_EQ(world.Fight(&player), Battle::Result::Won);
    auto first = PlayerRoster::Instance()->GetById(1, true);
    first->TakeDamage(999, DamageKind::Hit);
    world.battle.SettleBattle();
    world.battle.ResetBattle();
    EXPECT_FALSE(world.battle.IsRunning());
    EXPECT_EQ(world.Step(nullptr), Battle::Result::None);
    EXPECT_EQ(PlayerRoster::Instance()->SelectedId(), 0);
    for (auto& member : PlayerRoster::Instance()->GetAllPlayers(true)) {
        EXPECT_TRUE(member->CanAct());
        // Who lies learns nothing.
        EXPECT_EQ(member->Experience > 0, member->IsAlive());
    }
}

}  // namespace
}  // namespace game
