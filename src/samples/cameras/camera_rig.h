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

/// How far a view looks down, from its `eulerAngles`: below 0 when it looks up, where those count
/// down from 360.
float PitchOf(const engine::Vector3& eulerAngles);
/// A view's `eulerAngles` after a turn. It looks no farther than straight up or down; beyond, it
/// would stand on its head.
engine::Vector3 TurnView(const engine::Vector3& eulerAngles, const engine::Vector3& turn);

/// Puts a camera where it sees the target straight ahead, `distance` away. It looks down by
/// `pitch` degrees, after a turn to the right by `yaw`.
void PlaceOnOrbit(engine::Transform& camera, float pitch, float yaw, float distance,
                  const engine::Vector3& target);

/// While the mouse turns a camera, the pointer is hidden and stays where it is.
void CaptureCursor();
void ReleaseCursor();

}  // namespace game
