#include "screens/menus/quit_question.h"

#include "is_shown.h"
#include "progression/state/save_data.h"
#include "screens/rich_hut.h"

namespace game {
namespace {

using engine::Application;
using engine::Key;

class QuitQuestionTest : public RichHut {
protected:
    QuitQuestionTest() {
        SaveData::SetStorage(nullptr);
        EXPECT_FALSE(SaveData::Save());
    }
};

TEST_F(QuitQuestionTest, IsAskedAgainHoweverSoonTheWindowIsClosedAfterANo) {
    Application::Close();
    world_->RunFrames(20);
    world_->Tap(Key::Enter);  // No.
    Application::Close();
    EXPECT_FALSE(Application::isQuitting());
    world_->RunFrames(20);
    EXPECT_TRUE(IsShown("Quit the game?"));
    Application::Close();
    EXPECT_TRUE(Application::isQuitting()) << "he means it";
}

}  // namespace
}  // namespace game
