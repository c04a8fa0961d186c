#include "engine/content/types.h"

#include "stage/game_scene_controller.h"
#include "stage/in_game_controller.h"
#include "stage/stage_scene.h"

namespace game {

static const engine::TypeList stage([] {
    engine::Types::Add<GameSceneController>();
    engine::Types::Add<InGameController>();
    engine::Types::Add<StageScene>();
});

}  // namespace game
