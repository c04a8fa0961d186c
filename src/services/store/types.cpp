#include "engine/content/types.h"

#include "services/store/platform_service_host.h"

namespace game {

static const engine::TypeList store([] { engine::Types::Add<PlatformServiceHost>(); });

}  // namespace game
