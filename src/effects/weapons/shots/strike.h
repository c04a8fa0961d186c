#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "engine/physics/physics.h"

namespace game {

/// What a shot of this type does where it comes in: leaves its impact, and pushes what it hits.
void Strike(WeaponType type, const engine::RaycastHit& hit, const engine::Vector3& direction);

/// The impact alone, with its sound. Not every type has one.
void LeaveImpact(WeaponType type, const engine::Vector3& point, const engine::Vector3& normal);

}  // namespace game
