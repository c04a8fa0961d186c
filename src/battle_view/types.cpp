#include "engine/content/types.h"

#include "battle_view/effects/effect_manager.h"
#include "battle_view/enemies/unit_view_config.h"

namespace game {

static const engine::TypeList battleView([] {
    engine::Types::Add<EffectManager>();
    engine::Types::Add<UnitViewConfig>();
});

}  // namespace game
