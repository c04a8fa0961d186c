#include "battle_view/shown_battle.h"
#include "services/options/game_options.h"

namespace game {
namespace {

using engine::Vector3;

TEST(CameraEffects, ShakingEndsAtTheStartPositionAndCanBeTurnedOff) {
    ShownBattle world;
    world.Begin(103);
    world.Play(0.1f);
    const Vector3 place = world.camera->transform()->position();
    world.view->PlayDamageFlash(true);
    world.Play(0.1f);
    EXPECT_GT(Vector3::Distance(world.camera->transform()->position(), place), 0.001f);
    world.Play(1.0f);
    EXPECT_EQ(world.camera->transform()->position(), place);

    GameOptions::Current().general.screenShake = false;
    world.view->PlayDamageFlash(true);
    world.Play(0.1f);
    EXPECT_EQ(world.camera->transform()->position(), place);
}

TEST(CameraEffects, FlashEndsEvenIfTheBattleViewIsNoLongerUpdated) {
    ShownBattle world;
    world.Begin(103);
    const auto flash = world.interface->Find("Flash")->gameObject();
    world.view->FlashOnce();
    world.Play(0.05f);
    EXPECT_TRUE(flash->activeSelf());
    // Run frames without `BattleBoardView::Tick`.
    world.Run(0.2f);
    EXPECT_FALSE(flash->activeSelf());
}

}  // namespace
}  // namespace game
