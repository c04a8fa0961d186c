#pragma once

#include <initializer_list>

namespace engine {
class ButtonControl;
}

namespace game {

/// What one input, or several taken together, do in this frame.
enum class ButtonState : int {
    None = 0,
    /// Went down.
    Pressed = 1,
    /// Went up.
    Released = 2,
    /// Is down, and was so in the frame before.
    Held = 3,
};

constexpr bool IsPressed(ButtonState state) { return state == ButtonState::Pressed; }
constexpr bool IsReleased(ButtonState state) { return state == ButtonState::Released; }
constexpr bool IsHeld(ButtonState state) { return state == ButtonState::Held; }
constexpr bool IsDown(ButtonState state) { return IsPressed(state) || IsHeld(state); }
constexpr bool IsUp(ButtonState state) { return !IsDown(state); }

/// Null does nothing.
ButtonState StateOf(const engine::ButtonControl* control);
/// For an input that only tells whether it is down.
ButtonState NextButtonState(ButtonState previous, bool down);

/// Inputs that serve the same, as if they were one: while one of them is down, another is neither
/// pressed nor released.
ButtonState CombineAny(ButtonState a, ButtonState b);
ButtonState CombineAnyList(std::initializer_list<ButtonState> states);
/// Two inputs that serve only together: pressed when the second of them goes down, released when
/// the first goes up.
ButtonState CombineChord(ButtonState a, ButtonState b);

}  // namespace game
