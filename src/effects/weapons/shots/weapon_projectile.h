#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "effects/weapons/shots/projectile.h"

namespace game {

/// The projectile of an `EffectWeapon`. It flies straight, and its weapon type decides the effect
/// of hits.
class WeaponProjectile : public Projectile {
public:
    WeaponType weaponType = WeaponType::Sparks;

    static void Describe(engine::Type<WeaponProjectile>& type);

private:
    bool FindsTarget(const engine::Vector3& step) override;
    void Expire() override { Despawn(); }
    void LeaveImpact() override;

    std::optional<engine::RaycastHit> hit_;
};

}  // namespace game
