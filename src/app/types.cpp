#include "engine/content/types.h"

#include "app/asset_registry.h"

namespace game {

static const engine::TypeList app([] { engine::Types::Add<AssetRegistry>(); });

}  // namespace game
