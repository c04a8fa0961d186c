#pragma once

#include "effects/weapons/guns/turret.h"

namespace game {

/// Has turrets aim at what lies in the middle of the picture, and at the world's origin when there
/// is nothing. The left mouse button fires once, the right one as long as it is held.
class TurretGroupAim : public engine::Behaviour {
public:
    /// Those behind one that is missing wait until it is taken out.
    std::vector<engine::Ref<Turret>> turrets;
    /// Marks in red where they aim.
    bool drawGizmo = false;

    static void Describe(engine::Type<TurretGroupAim>& type);

private:
    void Update();
    void OnDisable();
};

}  // namespace game
