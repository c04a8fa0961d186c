#include "input/button_state.h"

#include "engine/input/button_control.h"

namespace game {

ButtonState StateOf(const engine::ButtonControl* control) {
    if (!control) return ButtonState::None;
    if (control->pressedThisFrame()) return ButtonState::Pressed;
    if (control->releasedThisFrame()) return ButtonState::Released;
    return control->isDown() ? ButtonState::Held : ButtonState::None;
}

ButtonState NextButtonState(ButtonState previous, bool down) {
    if (down) return IsDown(previous) ? ButtonState::Held : ButtonState::Pressed;
    return IsDown(previous) ? ButtonState::Released : ButtonState::None;
}

ButtonState CombineAny(ButtonState a, ButtonState b) {
    if (a == ButtonState::None) return b;
    if (b == ButtonState::None || a == b) return a;
    return ButtonState::Held;
}

ButtonState CombineAnyList(std::initializer_list<ButtonState> states) {
    auto all = ButtonState::None;
    for (auto state : states) all = CombineAny(all, state);
    return all;
}

ButtonState CombineChord(ButtonState a, ButtonState b) {
    for (auto state : {ButtonState::None, ButtonState::Released, ButtonState::Pressed}) {
        if (a == state || b == state) return state;
    }
    return ButtonState::Held;
}

}  // namespace game
