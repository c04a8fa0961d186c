#include "app/cutscenes/cutscene_script_player.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "battle_view/battle_board_view.h"
#include "battle_view/screen/slot_view.h"
#include "data/rows/run_map.h"
#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "engine/content/keyed_assets.h"
#include "engine/input/devices.h"
#include "engine/scene/scene_manager.h"
#include "map_view/map_view.h"
#include "progression/run_map/run_map.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"
#include "stage/in_game_controller.h"
#include "stage/journey.h"
#include "stage/stage_scene.h"
#include "test_world.h"

namespace game {
namespace {

using engine::Key;
using engine::SceneManager;

/// A stage from its scene on, as a player comes to it.
class StageTest : public testing::Test {
protected:
    StageTest() { engine::Application::host().dataPath = folder_.path; }

    void Begin(bool startsInBattle, int mode = 910100) {
        SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
        world_.RunFrames(1);
        GameState::NewGame(0);
        TutorialFlow::Skip();
        InGameController::set_GameMode(mode);
        InGameController::set_StartInBattle(startsInBattle);
        SceneManager::LoadScene("gameplay");
        world_.Run(2.0f);
    }
    template <class Button>
    void Tap(Button button) {
        engine::Devices::Press(button);
        world_.RunFrames(2);
        engine::Devices::Release(button);
        world_.Run(0.5f);
    }
    void SkipStory() {
        ASSERT_EQ(SceneName(), "story");
        Tap(Key::Escape);
        Tap(Key::Enter);
        world_.Run(1.5f);
    }
    static constexpr int spoon = 332010;

    static InGameController& Stage() { return *InGameController::Instance(); }
    static const UnlockCounter& Counter() {
        return GameState::get_UnlockStore().GetCounter(910100);
    }
    static std::string SceneName() { return SceneManager::GetActiveScene().name(); }

    engine::TemporaryFolder folder_;
    engine::TestWorld world_;
};

TEST_F(StageTest, ATravellerGoesOnFromPlaceToPlace) {
    Begin(false);
    EXPECT_EQ(Counter().StartCount, 1);
    for (int step = 0; step < 3 && !Stage().battle.IsRunning(); ++step) {
        ASSERT_TRUE(StageScene::Instance()->map->IsOpen()) << step;
        Tap(Key::Enter);
        world_.Run(1.5f);
        // Whatever waits there has an answer, and what it gives may be left there.
        for (int page = 0; page < 6 && !StageScene::Instance()->map->IsOpen(); ++page) {
            Tap(Stage().lootScreen.IsOpen() ? Key::Escape : Key::Enter);
        }
    }
}

TEST_F(StageTest, OneOfThePartyIsChosenByHisNameOrHisSlot) {
    Begin(false);
    StageScene::Instance()->map->Close();
    Stage().ShowWaypoint();
    world_.Run(0.5f);
    Tap(Key::DownArrow);
    Tap(Key::Enter);
    auto& view = static_cast<BattleBoardView&>(Stage().battle.Picture());
    EXPECT_TRUE(view.GetSlot(0).IsSelected());
    view.GetSlot(2).onMapPress();
    world_.RunFrames(1);
    EXPECT_FALSE(view.GetSlot(0).IsSelected());
    EXPECT_TRUE(view.GetSlot(2).IsSelected());
    Tap(Key::Enter);
    EXPECT_FALSE(view.GetSlot(2).IsSelected());
    EXPECT_GT(PlayerRoster::Instance()->GetByIndex(2, true)->Experience, 0);
    EXPECT_EQ(PlayerRoster::Instance()->GetByIndex(0, true)->Experience, 0);
}

TEST_F(StageTest, WhoWinsHasHisReward) {
    Begin(true);
    ASSERT_TRUE(Stage().battle.IsRunning());
    for (auto& unit : UnitManager::Instance()->GetAllUnits())
        unit->TakeDamage(100000, DamageKind::Hit);
    world_.Run(4.0f);
    EXPECT_FALSE(Stage().battle.IsRunning());
    EXPECT_GT(Stage().GetBag().GetMoneyCount(), 0);
    Stage().GetLoot().ClearStacks();
    Stage().GetLoot().AddAmount(spoon, 1);
    Tap(Key::Enter);
    EXPECT_TRUE(Stage().lootScreen.IsOpen());
    EXPECT_FALSE(StageScene::Instance()->IsBattlefieldShown());
    Tap(Key::Q);
    EXPECT_TRUE(Stage().GetBag().HasItem(spoon));
    Tap(Key::Escape);
    EXPECT_TRUE(StageScene::Instance()->map->IsOpen());
}

TEST_F(StageTest, TheBagOpensOverTheMapWithAnyDevice) {
    Begin(false);
    engine::Devices::PlugGamepad(engine::GamepadFamily::Letters, "Pad");
    const auto& map = StageScene::Instance()->map;
    Tap(Key::DownArrow);
    const auto* goal = map->Selected();
    const auto openAndClose = [&](auto open, auto close) {
        Tap(open);
        EXPECT_TRUE(Stage().lootScreen.IsOpen());
        EXPECT_TRUE(map->gameObject()->activeInHierarchy()) << "it stays in sight";
        Tap(Key::DownArrow);
        Tap(close);
        EXPECT_FALSE(Stage().lootScreen.IsVisible());
        EXPECT_TRUE(map->IsOpen());
        EXPECT_EQ(map->Selected(), goal);
    };
    openAndClose(Key::I, Key::I);
    openAndClose(Key::I, Key::Escape);
    openAndClose(engine::GamepadButton::Start, engine::GamepadButton::East);
    openAndClose(engine::MouseButton::Middle, engine::MouseButton::Right);
}

TEST_F(StageTest, WhoGivesUpComesHomeWithNothing) {
    Begin(false);
    Stage().GetBag().AddAmount(340000, 100);
    const int embers = GameState::get_Wallet().SecondaryCurrency;
    Tap(Key::Space);
    EXPECT_TRUE(Stage().battle.IsPaused());
    for (int i = 0; i < 2; ++i) Tap(Key::DownArrow);
    Tap(Key::Enter);  // It asks, and means no.
    Tap(Key::LeftArrow);
    Tap(Key::Enter);
    world_.Run(2.0f);
    EXPECT_EQ(SceneName(), "hut");
    EXPECT_EQ(GameState::get_Wallet().SecondaryCurrency, embers);
}

TEST_F(StageTest, WhoComesHomeKeepsWhatHeFound) {
    for (auto end : {InGameController::End::Exit, InGameController::End::Victory,
                     InGameController::End::Defeat}) {
        Begin(false);
        Stage().GetBag().AddAmount(340000, 100);
        const int embers = GameState::get_Wallet().SecondaryCurrency;
        Stage().RequestEnd(end);
        world_.Run(3.0f);
        EXPECT_GE(GameState::get_Wallet().SecondaryCurrency, embers + 100);
        Tap(Key::Enter);
        EXPECT_TRUE(Stage().lootScreen.IsOpen());
        Tap(Key::Enter);
        world_.Run(2.0f);
        if (end == InGameController::End::Victory) SkipStory();
        EXPECT_EQ(SceneName(), "hut");
        const auto& counter = Counter();
        EXPECT_EQ(counter.MenuExitCount, end == InGameController::End::Exit);
        EXPECT_EQ(counter.ClearCount, end == InGameController::End::Victory);
        EXPECT_EQ(counter.DefeatCount, end == InGameController::End::Defeat);
    }
}

TEST_F(StageTest, ASparkLeftOnTheWayChangesTheEnd) {
    Begin(false, 910300);
    MapView& map = *StageScene::Instance()->map;
    const auto cells = map.Selected()->Node.Map.GetCells();
    map.onGoToPoint(**std::ranges::find(cells, CellType::FixedEvent, &MapCell::Type));
    world_.Run(2.0f);
    Tap(Key::Enter);  // It is left there.
    world_.Run(2.0f);
    EXPECT_TRUE(Stage().story->gameObject()->activeSelf());
    for (int speech = 0; speech < 3; ++speech) Tap(Key::Enter);
    world_.Run(3.0f);
    EXPECT_FALSE(Stage().story->gameObject()->activeSelf());
    EXPECT_TRUE(map.IsOpen());
    EXPECT_EQ(Stage().Map().BossPhase, 1);

    Stage().RequestEnd(InGameController::End::Victory);
    world_.Run(3.0f);
    for (int page = 0; page < 2; ++page) Tap(Key::Enter);
    world_.Run(2.0f);
    SkipStory();
    EXPECT_EQ(SceneName(), "title");
}

TEST(JourneyTest, WhoPlaysWellComesToTheEndOfTheRoad) {
    Journey journey({.levels = 2}, goodSkill, 1);
    const int loads = engine::KeyedAssets::loadCount();
    const auto record = journey.Play();
    EXPECT_EQ(record.end, InGameController::End::Victory);
    EXPECT_EQ(record.places, 15);
    EXPECT_EQ(engine::KeyedAssets::loadCount(), loads) << "all was there when it began";
}

}  // namespace
}  // namespace game
