#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "effects/weapons/shots/beam.h"

namespace game {

/// The beam of an `EffectWeapon`; its weapon type decides the effect of hits. If the beam hits no
/// 3D collider, it looks for 2D colliders, ignoring z. 2D bodies aren't pushed.
class WeaponBeam : public Beam {
public:
    WeaponType weaponType = WeaponType::Needle;
    /// Whether the beam hits only once, when it is spawned, and then keeps its length. Otherwise it
    /// hits in every frame.
    bool castOnce = false;

    static void Describe(engine::Type<WeaponBeam>& type);

private:
    void OnSpawned() override;
    void Update();
    void Hit();

    /// Seconds that the texture has scrolled. It restarts from 0 after each second, so the texture
    /// jumps then if `scrollSpeed` isn't a whole number.
    float scrollTime_ = 0.0f;
};

}  // namespace game
