#include "engine/input/devices.h"

#include "engine/base/enum_name.h"
#include "engine/base/state.h"

namespace engine {

namespace {

constexpr float pressPoint = 0.5f;

struct DeviceSet {
    Keyboard keyboard;
    Mouse mouse;
    Gamepad gamepad;
};

/// The devices as the frame shows them, and as they are by now.
struct DeviceState {
    DeviceSet shown;
    DeviceSet latest;
};

DeviceSet& Shown() { return State<DeviceState>().shown; }
DeviceSet& Latest() { return State<DeviceState>().latest; }

}  // namespace

const Keyboard* Keyboard::current() {
    auto& keyboard = Shown().keyboard;
    return keyboard.plugged_ ? &keyboard : nullptr;
}

const Mouse* Mouse::current() {
    auto& mouse = Shown().mouse;
    return mouse.plugged_ ? &mouse : nullptr;
}

const Gamepad* Gamepad::current() {
    auto& gamepad = Shown().gamepad;
    return gamepad.plugged_ ? &gamepad : nullptr;
}

const ButtonControl* Keyboard::Find(std::string_view name) const {
    auto key = EnumFromName<Key>(name);
    return key ? &(*this)[*key] : nullptr;
}

template <class Device>
void Devices::Renew(Device& device, bool plugged) {
    device = Device();
    device.plugged_ = plugged;
}

void Devices::PlugKeyboard() { Renew(Latest().keyboard, true); }
void Devices::PlugMouse() { Renew(Latest().mouse, true); }
void Devices::UnplugKeyboard() { Renew(Latest().keyboard, false); }
void Devices::UnplugMouse() { Renew(Latest().mouse, false); }
void Devices::UnplugGamepad() { Renew(Latest().gamepad, false); }

void Devices::PlugGamepad(GamepadFamily family, std::string name) {
    auto& gamepad = Latest().gamepad;
    Renew(gamepad, true);
    gamepad.family_ = family;
    gamepad.name_ = std::move(name);
}

template <class Device, class Button>
void Devices::Set(Device& device, Button button, bool down) {
    device.buttons_[static_cast<uint8_t>(button)].Set(down);
}

void Devices::Press(Key key) { Set(Latest().keyboard, key, true); }
void Devices::Press(MouseButton button) { Set(Latest().mouse, button, true); }
void Devices::Press(GamepadButton button) { Set(Latest().gamepad, button, true); }
void Devices::Release(Key key) { Set(Latest().keyboard, key, false); }
void Devices::Release(MouseButton button) { Set(Latest().mouse, button, false); }
void Devices::Release(GamepadButton button) { Set(Latest().gamepad, button, false); }

void Devices::Type(std::string_view text) { Latest().keyboard.typedText_ += text; }

void Devices::MovePointer(Vector2 position) {
    MovePointer(position, position - Latest().mouse.position_);
}

void Devices::MovePointer(Vector2 position, Vector2 way) {
    Latest().mouse.position_ = position;
    Latest().mouse.delta_ += way;
}

void Devices::Scroll(Vector2 notches) { Latest().mouse.scroll_ += notches; }

void Devices::Move(GamepadAxis axis, float value) {
    auto& gamepad = Latest().gamepad;
    auto push = [&](GamepadButton button, float way) { Set(gamepad, button, way >= pressPoint); };
    auto move = [&](float& shown, GamepadButton negative, GamepadButton positive) {
        shown = value;
        push(negative, -value);
        push(positive, value);
    };

    using enum GamepadButton;
    switch (axis) {
        case GamepadAxis::LeftStickX:
            return move(gamepad.leftStick_.x, LeftStickLeft, LeftStickRight);
        case GamepadAxis::LeftStickY: return move(gamepad.leftStick_.y, LeftStickDown, LeftStickUp);
        case GamepadAxis::RightStickX:
            return move(gamepad.rightStick_.x, RightStickLeft, RightStickRight);
        case GamepadAxis::RightStickY:
            return move(gamepad.rightStick_.y, RightStickDown, RightStickUp);
        case GamepadAxis::LeftTrigger: return push(LeftTrigger, value);
        case GamepadAxis::RightTrigger: return push(RightTrigger, value);
    }
}

void Devices::BeginFrame() {
    auto& [shown, latest] = State<DeviceState>();
    shown = latest;

    for (auto& key : latest.keyboard.buttons_) key.ForgetFrame();
    for (auto& button : latest.mouse.buttons_) button.ForgetFrame();
    for (auto& button : latest.gamepad.buttons_) button.ForgetFrame();
    latest.keyboard.typedText_.clear();
    latest.mouse.delta_ = {};
    latest.mouse.scroll_ = {};
}

}  // namespace engine
