#include "engine/content/types.h"

#include "effects/weapons/shots/arc_beam.h"
#include "effects/weapons/shots/guided_projectile.h"
#include "effects/weapons/shots/guided_projectile_launcher.h"
#include "effects/weapons/shots/laser_beam.h"
#include "effects/weapons/shots/weapon_beam.h"
#include "effects/weapons/shots/weapon_projectile.h"

namespace game {

static const engine::TypeList shots([] {
    engine::Types::Add<ArcBeam>();
    engine::Types::Add<GuidedProjectile>();
    engine::Types::Add<GuidedProjectileLauncher>();
    engine::Types::Add<LaserBeam>();
    engine::Types::Add<WeaponBeam>();
    engine::Types::Add<WeaponProjectile>();
});

}  // namespace game
