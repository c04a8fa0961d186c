#include "input/binding_record.h"

#include "input/device_code.h"
#include "input/device_input.h"

namespace game {

namespace {

ButtonState StateOfKey(int key, int modifier) {
    const ButtonState state = DeviceInput::GetButtonState(key);
    return modifier ? CombineChord(state, DeviceInput::GetButtonState(modifier)) : state;
}

bool IsCodeDown(int code) { return IsDown(DeviceInput::GetButtonState(code)); }

}  // namespace

ButtonState BindingRecord::Key1State() const { return StateOfKey(key1, key1Modifier); }
ButtonState BindingRecord::Key2State() const {
    return key2Disabled ? ButtonState::None : StateOfKey(key2, key2Modifier);
}
ButtonState BindingRecord::MouseState() const { return DeviceInput::GetButtonState(mouse); }
ButtonState BindingRecord::Pad1State() const { return DeviceInput::GetButtonState(pad1); }
ButtonState BindingRecord::Pad2State() const { return DeviceInput::GetButtonState(pad2); }

ButtonState BindingRecord::KeysState() const { return CombineAny(Key1State(), Key2State()); }
ButtonState BindingRecord::PadsState() const { return CombineAnyCodes({pad1, pad2}); }
ButtonState BindingRecord::KeysAndMouseState() const {
    return CombineAny(KeysState(), MouseState());
}
ButtonState BindingRecord::KeysAndPadsState() const { return CombineAny(KeysState(), PadsState()); }
ButtonState BindingRecord::GetState() const { return CombineAny(KeysAndMouseState(), PadsState()); }

bool BindingRecord::IsDragLeftDown() const { return IsCodeDown(DeviceCode::DragLeftCode(mouse)); }
bool BindingRecord::IsDragRightDown() const { return IsCodeDown(DeviceCode::DragRightCode(mouse)); }
bool BindingRecord::IsDragUpDown() const { return IsCodeDown(DeviceCode::DragUpCode(mouse)); }
bool BindingRecord::IsDragDownDown() const { return IsCodeDown(DeviceCode::DragDownCode(mouse)); }

bool BindingRecord::StickPressStateIs(ButtonState state) const {
    return DeviceInput::GetButtonState(DeviceCode::StickPressOf(pad1)) == state;
}
bool BindingRecord::StickLeftStateIs(ButtonState state) const {
    return DeviceInput::GetButtonState(DeviceCode::StickLeftCode(pad1)) == state;
}
bool BindingRecord::StickRightStateIs(ButtonState state) const {
    return DeviceInput::GetButtonState(DeviceCode::StickRightCode(pad1)) == state;
}
bool BindingRecord::StickUpStateIs(ButtonState state) const {
    return DeviceInput::GetButtonState(DeviceCode::StickUpCode(pad1)) == state;
}

std::string BindingRecord::GetDisplayText() const {
    std::string text;
    auto add = [&](int code, int modifier = DeviceCode::None) {
        if (!code) return;
        if (!text.empty()) text += '/';
        if (modifier) text.append(DeviceCode::GetDisplayName(modifier)) += '+';
        text += DeviceCode::GetDisplayName(code);
    };
    add(key1, key1Modifier);
    add(key2, key2Modifier);
    add(mouse);
    add(pad1);
    add(pad2);
    return text;
}

}  // namespace game
