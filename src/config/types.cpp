#include "engine/content/types.h"

#include "config/balance_config.h"
#include "config/visual_config.h"

namespace game {

static const engine::TypeList config([] {
    engine::Types::Add<BalanceConfig>();
    engine::Types::Add<VisualConfig>();
});

}  // namespace game
