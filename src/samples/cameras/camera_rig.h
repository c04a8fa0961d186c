#pragma once

#include <span>
#include <string_view>

#include "engine/input/input.h"
#include "engine/math/vector.h"

namespace engine {
class Transform;
}

namespace game {

// What the cameras here have in common.

/// The axes and buttons of `engine::Input` that they ask.
inline constexpr std::string_view mouseX = "mouseX";
inline constexpr std::string_view mouseY = "mouseY";
inline constexpr std::string_view wheel = "wheel";
inline constexpr std::string_view sideways = "horizontal";
inline constexpr std::string_view ahead = "vertical";
inline constexpr std::string_view jump = "jump";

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

/// A way to go, and the one or two keys that lead there.
struct KeyWay {
    engine::Vector3 way;
    engine::KeyCode key;
    engine::KeyCode otherKey = engine::KeyCode::None;
};
/// The sum of the ways whose keys are held. Two of them make a longer one.
engine::Vector3 SumOfHeldKeys(std::span<const KeyWay> ways);

}  // namespace game
