#pragma once

#include <initializer_list>
#include <optional>
#include <string_view>
#include <vector>

#include "core/singleton.h"
#include "input/button_state.h"
#include "input/gamepad_input.h"
#include "input/mouse_input.h"

namespace game {

enum class InputDevice : int { Unknown = 0, Keyboard = 1, Mouse = 2, Gamepad = 3 };

/// Reads keyboard, mouse and gamepad as one: by the numbers of `DeviceCode`. It runs before all
/// else in a frame. While there is none, nothing is pressed and every position is zero. Keys that
/// write in an `InputField` aren't pressed for anybody else.
class DeviceInput : public PersistentSingleton<DeviceInput> {
public:
    static ButtonState GetButtonState(int code);
    /// Those from the first code to the last; true when one of them is down.
    static bool GetButtonStates(int first, int last, std::vector<ButtonState>& states);
    /// A key or a button of any device.
    static bool AnyPressedThisFrame();

    // See `MouseInput`.

    static engine::Vector2 GetPointerPosition(bool raw = false);
    static engine::Vector2 GetDragVector();
    static bool PointerMoved();
    static int GetWheelNotches();

    // See `GamepadInput`. A stick is named by the code of its press.

    static PadKind GetPadKind();
    static engine::Vector2 GetStickRaw(int press) { return GetStick(press).raw; }
    static engine::Vector2 GetStick8(int press) { return GetStick(press).direction8; }
    static engine::Vector2 GetStick4(int press) { return GetStick(press).direction4; }
    static int GetStickDirectionCode(int press) { return GetStick(press).directionCode; }

    /// Until the left button is up again, it is these keys that it holds down, and not itself. None
    /// of them is 0.
    static void PlayClickAs(std::initializer_list<int> keys);

    /// The latest press of the left button has done what it was for. When another follows soon, and
    /// at the same place, it is the second half of a double click, and counts for nobody.
    static void EndClick();
    /// But what it hit is still there, and means the same: the next one counts, however soon.
    static void LetClickRepeat();

    /// The one that the player used last; the keyboard when that was a gamepad that is gone.
    /// Pictures of keys and buttons follow it.
    static InputDevice get_LastDevice();
    static void set_LastDevice(InputDevice device);
    /// The gamepad has gone that the player used, and he has pressed nothing since.
    static bool HasLostGamepad();
    /// In English; empty for `Unknown`.
    static std::string_view GetDeviceLabel(InputDevice device);

    MouseInput mouse;
    GamepadInput gamepad;

    static void Describe(engine::Type<DeviceInput>& type);

private:
    static const StickState& GetStick(int press);

    /// Of the left button.
    struct Press {
        double time = 0.0;
        engine::Vector2 place;
        bool hasEnded = false;
    };

    void Update();
    void HideSecondPress();

    bool isTyping_ = false;
    bool hadGamepad_ = false;
    bool hasLostGamepad_ = false;
    std::vector<int> clickedKeys_;
    std::optional<Press> lastPress_;
};

/// Several codes that serve the same; those that are 0 don't count.
ButtonState CombineAnyCodes(std::initializer_list<int> codes);

}  // namespace game
