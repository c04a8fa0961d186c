#include "engine/content/types.h"

#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "battle/party/player_roster.h"

namespace game {

static const engine::TypeList battle([] {
    engine::Types::Add<PlayerRoster>();
    engine::Types::Add<UnitBase>();
    engine::Types::Add<UnitManager>();
});

}  // namespace game
