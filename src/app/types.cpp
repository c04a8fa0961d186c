#include "engine/content/types.h"

#include "app/asset_registry.h"
#include "app/sound_overview.h"

namespace game {

static const engine::TypeList app([] {
    engine::Types::Add<AssetRegistry>();
    engine::Types::Add<SoundOverview>();
});

}  // namespace game
