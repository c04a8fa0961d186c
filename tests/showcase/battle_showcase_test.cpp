#include "showcase/battle_showcase.h"

#include "game_world.h"

namespace game {
namespace {

TEST(BattleShowcase, LogsAnErrorIfItHasNoEncounters) {
    GameWorld world;
    world.expectedErrors = 1;
    world.Add<BattleShowcase>();
    world.RunFrames(3);
}

}  // namespace
}  // namespace game
