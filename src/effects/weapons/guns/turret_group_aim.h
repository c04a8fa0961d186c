#pragma once

#include "effects/weapons/guns/turret.h"

namespace game {

/// Aims turrets at the object in the centre of the screen, or at the world's origin if there is no
/// object. The left mouse button fires once. The right one starts continuous fire, which ends when
/// either button is released.
class TurretGroupAim : public engine::Behaviour {
public:
    /// Turrets to aim. Those after the first null entry are ignored.
    std::vector<engine::Ref<Turret>> turrets;
    /// Whether to draw a red cross where the turrets aim at an object.
    bool drawGizmo = false;

    static void Describe(engine::Type<TurretGroupAim>& type);

private:
    void Update();
    void OnDisable();
};

}  // namespace game
