#include "engine/app/application.h"
#include "engine/base/temporary_folder.h"
#include "engine/input/devices.h"
#include "engine/scene/scene_manager.h"
#include "progression/state/game_state.h"
#include "progression/state/save_data.h"
#include "progression/tutorial/tutorial_flow.h"
#include "stage/in_game_controller.h"
#include "test_world.h"

namespace game {
namespace {

using engine::Key;
using engine::SceneManager;

/// The game as somebody plays it who has a keyboard.
class ScenesTest : public testing::Test {
protected:
    ~ScenesTest() override { world_.reset(); }

    /// Each time it is started anew.
    void Begin(const char* scene) {
        world_.reset();
        engine::Application::host().dataPath = folder_.path;
        world_.emplace();
        SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
        SceneManager::LoadScene(scene);
        world_->Run(2.0f);
    }
    void Tap(Key key) {
        engine::Devices::Press(key);
        world_->RunFrames(2);
        engine::Devices::Release(key);
        world_->Run(0.4f);
    }
    void Tap(std::initializer_list<Key> keys) {
        for (Key key : keys) Tap(key);
    }
    /// From the title to the first fight: begin, the first way to play, the first of the three
    /// places.
    void BeginGame() {
        Tap({Key::Enter, Key::Enter, Key::Enter, Key::Enter});
        world_->Run(4.0f);
        ASSERT_EQ(SceneName(), "gameplay");
    }
    /// Does what he is told, and never thinks: he changes the character, steps, acts and confirms.
    void TakeFirstSteps() {
        for (int turn = 0; turn < 300 && SceneName() == "gameplay"; ++turn) {
            Tap(turn % 2 ? Key::Digit1 : Key::Digit2);
            Tap(turn / 8 % 2 ? Key::D : Key::A);
            Tap({Key::E, Key::Enter});
        }
    }
    static std::string SceneName() { return SceneManager::GetActiveScene().name(); }

    engine::TemporaryFolder folder_;
    std::optional<engine::TestWorld> world_;
};

TEST_F(ScenesTest, ANewGameLeadsByItsFirstStepsToTheHutAndOnToTheRoad) {
    Begin("title");
    ASSERT_FALSE(SaveData::HasAnyUsedSlot());
    BeginGame();
    TakeFirstSteps();
    world_->Run(1.0f);
    ASSERT_EQ(SceneName(), "story") << "in step " << TutorialFlow::GetStep();
    Tap({Key::Escape, Key::Enter});
    world_->Run(2.0f);
    ASSERT_EQ(SceneName(), "hut");
    EXPECT_TRUE(TutorialFlow::IsFinished());
    // A welcome, a page about the hut, and the way to the road.
    for (int press = 0; press < 8 && SceneName() == "hut"; ++press) Tap(Key::Enter);
    EXPECT_EQ(SceneName(), "gameplay");
}

TEST_F(ScenesTest, AGameIsThereAgainTheNextEvening) {
    Begin("title");
    BeginGame();
    TutorialFlow::Skip();
    InGameController::Instance()->RequestEnd(InGameController::End::GivenUp);
    world_->Run(2.0f);
    GameState::get_Wallet().Money = 4321;
    ASSERT_TRUE(SaveData::Save());
    Begin("title");
    ASSERT_TRUE(SaveData::HasAnyUsedSlot());
    Tap({Key::Enter, Key::Enter});
    world_->Run(2.0f);
    EXPECT_EQ(SceneName(), "hut");
    EXPECT_EQ(GameState::get_Wallet().Money, 4321);
}

TEST_F(ScenesTest, EveryEntryOfTheHutOpensAndClosesAgain) {
    Begin("hut");
    // Into each window, as deep as two keys lead, and on to the next.
    for (int entry = 0; entry < 14; ++entry) {
        Tap(Key::E);
        Tap({Key::DownArrow, Key::Enter, Key::Backspace, Key::Backspace});
    }
    EXPECT_EQ(SceneName(), "hut");
}

}  // namespace
}  // namespace game
