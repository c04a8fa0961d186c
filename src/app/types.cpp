#include "engine/content/types.h"

#include "app/intro_typewriter.h"
#include "app/level_bootstrap.h"
#include "app/scene_parts.h"
#include "app/title_controller.h"

namespace game {

static const engine::TypeList app([] {
    engine::Types::Add<IntroTypewriter>();
    engine::Types::Add<LevelBootstrap>();
    engine::Types::Add<SceneLoadButton>();
    engine::Types::Add<SceneNameTag>();
    engine::Types::Add<TitleController>();
});

}  // namespace game
