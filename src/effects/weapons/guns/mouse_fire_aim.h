#pragma once

#include "effects/weapons/guns/effect_weapon.h"
#include "effects/weapons/guns/turret.h"

namespace game {

/// Fires a weapon while the left mouse button is held, and aims a turret at the point in the scene
/// under the mouse pointer.
class MouseFireAim : public engine::Behaviour {
public:
    engine::Ref<Turret> turret;
    engine::Ref<EffectWeapon> weapon;

    static void Describe(engine::Type<MouseFireAim>& type);

private:
    void Update();
    void OnDisable();

    bool firing_ = false;
};

}  // namespace game
