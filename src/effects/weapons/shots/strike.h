#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "engine/physics/physics.h"

namespace game {

/// Applies a hit of this weapon type: spawns the impact effect, and pushes the body that was hit.
/// `direction` is the direction of the push, a unit vector.
void Strike(WeaponType type, const engine::RaycastHit& hit, const engine::Vector3& direction);

/// Spawns the impact effect of this weapon type and plays its sound. Does nothing for types without
/// an impact effect.
void LeaveImpact(WeaponType type, const engine::Vector3& point, const engine::Vector3& normal);

}  // namespace game
