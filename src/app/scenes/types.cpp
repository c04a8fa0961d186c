#include "engine/content/types.h"

#include "app/scenes/level_bootstrap.h"
#include "app/scenes/title_controller.h"

namespace game {

static const engine::TypeList scenes([] {
    engine::Types::Add<LevelBootstrap>();
    engine::Types::Add<TitleController>();
});

}  // namespace game
