#pragma once

#include "engine/math/vector.h"

namespace engine {
class Transform;
}

namespace game {

// What the cameras here have in common.

/// In degrees. An angle beyond a full circle first comes back by one; the minimum wins over the
/// maximum.
float ClampAngle(float angle, float min, float max);

/// Puts a camera where it sees the target straight ahead, `distance` away. It looks down by
/// `pitch` degrees, after a turn to the right by `yaw`.
void PlaceOnOrbit(engine::Transform& camera, float pitch, float yaw, float distance,
                  const engine::Vector3& target);

/// While the mouse turns a camera, the pointer is hidden and stays where it is.
void CaptureCursor();
void ReleaseCursor();

}  // namespace game
