#include <gtest/gtest.h>

#include "battle/battle.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "data/data_tables.h"
#include "data/rows/run_map.h"
#include "engine/content/resources.h"
#include "engine/math/random.h"
#include "progression/run_map/battle_target.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"
#include "test_world.h"

namespace game {
namespace {

/// The party of a new game, and whom the content has it meet.
class Fight : public engine::TestWorld, public testing::Test {
protected:
    Fight() {
        for (auto* name : {"system/balance_config", "system/visual_config", "system/sound_bank"}) {
            engine::Object::Instantiate(engine::Resources::Load<engine::GameObject>(name));
        }
        Add<DataTables>();
        Add<UnitManager>();
        Add<PlayerRoster>();
        GameState::NewGame(0);
        TutorialFlow::Skip();
        battle_ = std::make_unique<Battle>();
        battle_->gauge.Refill();
        PlayerRoster::Instance()->Reset();
    }

    /// Has everybody use his actions in turn, or nobody, until it ends.
    Battle::Result RunBattle(bool doesPartyFight) {
        auto& firstPlace = *DataTables::FindMapTarget(102);
        battle_->StartBattlePhase({.target = std::make_shared<BattleTarget>(
                                       firstPlace, BattleTarget::Kind::Main, std::vector<int>{})});
        for (int frame = 0; frame < 60 * 300; ++frame) {
            RunFrames(1);
            for (auto& player : PlayerRoster::Instance()->GetLivingPlayers()) {
                if (doesPartyFight && player->CanAct()) player->UseAction(frame / 60 % 2);
            }
            const auto result = battle_->Step();
            if (result != Battle::Result::Running) return result;
        }
        return Battle::Result::Running;
    }

    std::unique_ptr<Battle> battle_;
};

TEST_F(Fight, IsWonByWhoStrikesAndLostByWhoWaits) {
    engine::Random::InitState(1);
    EXPECT_EQ(RunBattle(true), Battle::Result::Won);
    EXPECT_EQ(UnitManager::Instance()->Count(), 0);
    battle_->SettleBattle();
    EXPECT_EQ(RunBattle(false), Battle::Result::Lost);
}

}  // namespace
}  // namespace game
