#include "effects/weapons/shots/weapon_projectile.h"

#include "effects/weapons/shots/strike.h"
#include "engine/object/describe.h"

namespace game {

bool WeaponProjectile::FindsTarget(const engine::Vector3& step) {
    hit_ = LookAhead(step);
    return hit_.has_value();
}

void WeaponProjectile::LeaveImpact() { Strike(weaponType, *hit_, transform()->forward()); }

void WeaponProjectile::Describe(engine::Type<WeaponProjectile>& type) {
    type.Base<Projectile>();
    type.Field("weaponType", &WeaponProjectile::weaponType);
}

}  // namespace game
