#include "engine/content/types.h"

#include "app/app_setup.h"
#include "app/intro_typewriter.h"
#include "app/level_bootstrap.h"
#include "app/menu_scene_director.h"
#include "app/scene_parts.h"
#include "app/title_controller.h"
#include "app/title_picture.h"

namespace game {

static const engine::TypeList app([] {
    engine::Types::Add<AppSetup>();
    engine::Types::Add<IntroTypewriter>();
    engine::Types::Add<LevelBootstrap>();
    engine::Types::Add<MenuSceneDirector>();
    engine::Types::Add<MenuUiManager>();
    engine::Types::Add<SceneLoadButton>();
    engine::Types::Add<SceneNameTag>();
    engine::Types::Add<TitleController>();
    engine::Types::Add<TitlePicture>();
});

}  // namespace game
