#pragma once

#include <span>
#include <string_view>

#include "engine/input/input.h"
#include "engine/math/vector.h"

namespace game {

// What samples ask of mouse and keys.

/// Axes and buttons of `engine::Input`.
inline constexpr std::string_view mouseX = "mouseX";
inline constexpr std::string_view mouseY = "mouseY";
inline constexpr std::string_view wheel = "wheel";
inline constexpr std::string_view sideways = "horizontal";
inline constexpr std::string_view ahead = "vertical";
inline constexpr std::string_view jump = "jump";

/// Either of the two.
bool IsShiftHeld();

/// A way to go, and the one or two keys that lead there.
struct KeyWay {
    engine::Vector3 way;
    engine::KeyCode key;
    engine::KeyCode otherKey = engine::KeyCode::None;
};
/// The sum of the ways whose keys are held. Two of them make a longer one.
engine::Vector3 SumOfHeldKeys(std::span<const KeyWay> ways);

}  // namespace game
