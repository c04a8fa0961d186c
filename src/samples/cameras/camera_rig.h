#pragma once

#include "engine/math/vector.h"

namespace engine {
class Transform;
}

namespace game {

// Helper functions for the camera components.

/// Clamps an angle in degrees to the range from `min` to `max`. An angle above 360 is first reduced
/// by 360, and one below -360 is increased by 360.
float ClampAngle(float angle, float min, float max);

/// Returns the pitch of a view with these `eulerAngles`, from -180 to 180 degrees; positive values
/// look down.
float PitchOf(const engine::Vector3& eulerAngles);
/// Adds a rotation to the `eulerAngles` of a view, and returns the sum. Clamps the pitch to
/// straight up and straight down, and sets the roll to 0.
engine::Vector3 TurnView(const engine::Vector3& eulerAngles, const engine::Vector3& turn);

/// Places a camera at `distance` from the target, and makes the camera look at the target. The
/// camera looks down by `pitch` degrees, and is rotated about the vertical axis by `yaw` degrees.
void PlaceOnOrbit(engine::Transform& camera, float pitch, float yaw, float distance,
                  const engine::Vector3& target);

/// Hides the mouse pointer and locks its position, so that the mouse can turn a camera.
void CaptureCursor();
/// Shows the mouse pointer again, and lets it move.
void ReleaseCursor();

}  // namespace game
