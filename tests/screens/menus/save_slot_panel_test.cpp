#include "screens/menus/save_slot_panel.h"

#include "core/localization.h"
#include "game_world.h"
#include "is_shown.h"
#include "progression/state/save_data.h"

namespace game {
namespace {

TEST(SaveSlotPanel, ShowsADamagedGameAsItWouldGoOn) {
    GameWorld world;
    Localization::SetCurrent(GameLanguage::English);
    world.AddToCanvas("title/files", "Files");
    SaveSlotPanel panel;
    ASSERT_TRUE(panel.Init(world.canvas->transform()));
    for (const int playMode : {77, -1}) {
        SaveSlot& game = SaveData::Current().slots[0];
        game.used = true;
        game.playMode = playMode;
        panel.Open(SaveSlotPanel::Purpose::Load);
        EXPECT_TRUE(IsShown(playMode > 0 ? "Under no moon" : "By lantern light"));
        EXPECT_TRUE(IsShown("The old road"));
    }
}

}  // namespace
}  // namespace game
