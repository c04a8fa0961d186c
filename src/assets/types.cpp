#include "engine/content/types.h"

#include "assets/asset_registry.h"

namespace game {

static const engine::TypeList assets([] { engine::Types::Add<AssetRegistry>(); });

}  // namespace game
