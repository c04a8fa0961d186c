#include "engine/content/types.h"

#include "stage/cutscenes/cutscene_script_player.h"
#include "stage/cutscenes/level_launcher.h"

namespace game {

static const engine::TypeList cutscenes([] {
    engine::Types::Add<CutsceneScriptPlayer>();
    engine::Types::Add<LevelLauncher>();
});

}  // namespace game
