#pragma once

#include "input/button_state.h"

namespace game {

/// The codes 0 to 108. Without a keyboard nothing is pressed.
class KeyboardInput {
public:
    static bool IsPresent();
    static ButtonState GetButtonState(int code);
    /// In this frame.
    static bool AnyKeyPressed();
};

}  // namespace game
