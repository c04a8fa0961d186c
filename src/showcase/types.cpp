#include "engine/content/types.h"

#include "showcase/battle_showcase.h"
#include "showcase/image_effect_showcase.h"
#include "showcase/input_overview.h"
#include "showcase/model_showcase.h"
#include "showcase/rich_game.h"
#include "showcase/run_map_showcase.h"
#include "showcase/sound_overview.h"

namespace game {

static const engine::TypeList showcase([] {
    engine::Types::Add<BattleShowcase>();
    engine::Types::Add<ImageEffectShowcase>();
    engine::Types::Add<InputOverview>();
    engine::Types::Add<ModelShowcase>();
    engine::Types::Add<RichGame>();
    engine::Types::Add<RunMapShowcase>();
    engine::Types::Add<SoundOverview>();
});

}  // namespace game
