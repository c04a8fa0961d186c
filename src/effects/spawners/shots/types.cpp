#include "engine/content/types.h"

#include "effects/spawners/shots/aimed_projectiles.h"
#include "effects/spawners/shots/projectiles.h"
#include "effects/spawners/shots/ray_beam.h"

namespace game {

static const engine::TypeList shots([] {
    engine::Types::Add<AimedEffectLauncher>();
    engine::Types::Add<ImpactProjectile>();
    engine::Types::Add<PointerAimRotator>();
    engine::Types::Add<RayBeam>();
    engine::Types::Add<RaycastProjectile>();
    engine::Types::Add<TimedProjectile>();
});

}  // namespace game
