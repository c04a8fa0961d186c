#include "input/keyboard_input.h"

#include "engine/input/keyboard.h"
#include "input/device_code.h"

namespace game {

bool KeyboardInput::IsPresent() { return engine::Keyboard::current(); }

ButtonState KeyboardInput::GetButtonState(int code) {
    auto either = [](int left, int right) {
        return CombineAny(GetButtonState(left), GetButtonState(right));
    };
    switch (code) {
        case DeviceCode::EitherShift: return either(DeviceCode::LeftShift, DeviceCode::RightShift);
        case DeviceCode::EitherAlt: return either(DeviceCode::LeftAlt, DeviceCode::RightAlt);
        case DeviceCode::EitherCtrl: return either(DeviceCode::LeftCtrl, DeviceCode::RightCtrl);
        default: return StateOf(DeviceCode::GetControl(code));
    }
}

bool KeyboardInput::AnyKeyPressed() {
    for (int code = DeviceCode::Delete; code <= DeviceCode::RightCtrl; ++code) {
        if (IsPressed(GetButtonState(code))) return true;
    }
    return false;
}

}  // namespace game
