#include "engine/content/types.h"

#include "app/store/platform_service_host.h"

namespace game {

static const engine::TypeList store([] { engine::Types::Add<PlatformServiceHost>(); });

}  // namespace game
