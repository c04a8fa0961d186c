#include "ui/save_indicator.h"

#include "engine/canvas/canvas_group.h"
#include "game_world.h"

namespace game {
namespace {

TEST(SaveIndicator, StaysVisibleIfItIsShownAgainBeforeItDisappears) {
    GameWorld world;
    const auto content = world.AddToCanvas("ui/save_indicator", "Saving")->Find("Content");
    world.RunFrames(1);
    EXPECT_FALSE(content->gameObject()->activeSelf());
    SaveIndicator::ShowActive();
    world.Run(0.5f);
    for (int saves = 0; saves < 5; ++saves) {
        SaveIndicator::ShowActive();
        for (int frame = 0; frame < 30; ++frame) {
            world.RunFrames(1);
            EXPECT_EQ(content->GetComponent<engine::CanvasGroup>()->alpha, 1.0f);
        }
    }
    world.Run(5.0f);
    EXPECT_FALSE(content->gameObject()->activeSelf());
}

}  // namespace
}  // namespace game
