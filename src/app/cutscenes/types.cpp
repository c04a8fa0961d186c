#include "engine/content/types.h"

#include "app/cutscenes/cutscene_script_player.h"
#include "app/cutscenes/level_launcher.h"

namespace game {

static const engine::TypeList cutscenes([] {
    engine::Types::Add<CutsceneScriptPlayer>();
    engine::Types::Add<LevelLauncher>();
});

}  // namespace game
