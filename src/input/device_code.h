#pragma once

#include <span>
#include <string_view>
#include <vector>

namespace engine {
class ButtonControl;
}

namespace game {

enum class PadKind : int;

/// Everything that a player can press, turn, push or drag has one number, whatever device it is on.
/// Bindings hold these numbers as plain integers; 0 is no input.
struct DeviceCode {
    // clang-format off
    enum Value : int {
        None,

        // Keys, by their place on the keyboard.
        Delete, CapsLock, ScrollLock, NumLock, PrintScreen, Insert, Pause, End, PageUp, PageDown,
        Backspace, Escape, Home,
        NumpadEnter, NumpadDivide, NumpadMultiply, NumpadMinus, NumpadPlus, NumpadPeriod,
        NumpadEquals, Numpad0, Numpad1, Numpad2, Numpad3, Numpad4, Numpad5, Numpad6, Numpad7,
        Numpad8, Numpad9,
        DownArrow, UpArrow, RightArrow, LeftArrow,
        F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
        A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
        Minus, Slash, Period, Tab, Enter, Space, Comma, Semicolon, Backquote, Quote, Backslash,
        LeftBracket, RightBracket, Equals, LeftMeta, RightMeta, ContextMenu,
        Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
        LeftShift, RightShift, LeftAlt, RightAlt, LeftCtrl, RightCtrl,
        // One of the two.
        EitherShift, EitherAlt, EitherCtrl,

        MouseLeft, MouseRight, MouseMiddle, MouseBack, MouseForward,
        // The first of these never happens.
        DoubleClickNone, DoubleClickLeft, DoubleClickRight,
        // With a button held, and told when it is let go.
        LeftDragLeft, LeftDragRight, LeftDragUp, LeftDragDown,
        RightDragLeft, RightDragRight, RightDragUp, RightDragDown,
        MiddleDragLeft, MiddleDragRight, MiddleDragUp, MiddleDragDown,
        BackDragLeft, BackDragRight, BackDragUp, BackDragDown,
        ForwardDragLeft, ForwardDragRight, ForwardDragUp, ForwardDragDown,
        WheelUp = 138, WheelDown,

        PadNorth = 141, PadSouth, PadWest, PadEast,
        LeftShoulder, LeftTrigger, RightShoulder, RightTrigger, LeftStickPress, RightStickPress,
        Start, Select, DpadLeft, DpadRight, DpadUp, DpadDown,
        // Half way to one side is enough; two may be down at once.
        LeftStickLeft, LeftStickRight, LeftStickUp, LeftStickDown,
        RightStickLeft, RightStickRight, RightStickUp, RightStickDown,
        // Almost all the way to one of eight sides; never two at once.
        LeftTiltLeft, LeftTiltRight, LeftTiltUp, LeftTiltDown,
        LeftTiltUpLeft, LeftTiltDownLeft, LeftTiltUpRight, LeftTiltDownRight,
        RightTiltLeft, RightTiltRight, RightTiltUp, RightTiltDown,
        RightTiltUpLeft, RightTiltDownLeft, RightTiltUpRight, RightTiltDownRight,
    };
    // clang-format on
    static constexpr int count = RightTiltDownRight + 1;

    static constexpr bool IsKeyboard(int code) { return None <= code && code <= EitherCtrl; }
    static constexpr bool IsMouse(int code) { return MouseLeft <= code && code <= WheelDown; }
    static constexpr bool IsPad(int code) { return WheelDown < code && code < count; }

    // The place of a code among its kind; -1 for other codes.

    static int MouseButtonIndex(int code);
    static int DoubleClickIndex(int code);
    static int DragStateIndex(int code);
    static int PadControlIndex(int code);
    static int DerivedIndex(int code);

    // The gestures of a mouse button; 0 for other codes.

    static int DragLeftCode(int button);
    static int DragRightCode(int button);
    static int DragUpCode(int button);
    static int DragDownCode(int button);

    // A stick is named by the code of its press; 0 for other codes.

    static int StickLeftCode(int press);
    static int StickRightCode(int press);
    static int StickUpCode(int press);
    static int StickDownCode(int press);
    /// The stick that is pushed in this code.
    static int StickPressOf(int code);
    static int OtherStickPress(int press);

    /// In English; empty for a number that is no code.
    static std::string_view GetDisplayName(int code);

    /// What saves store instead of the code: it stays the same for ever. -1 for codes that no
    /// player can bind.
    static int GetPersistentId(int code);
    static bool HasPersistentId(int code) { return GetPersistentId(code) != -1; }
    /// 0 when no code has this id.
    static int FromPersistentId(int id);

    /// The number of its picture in the sheet of controls, as it looks on this kind of gamepad; -1
    /// when it has none.
    static int GetSpriteIndex(int code, PadKind pad);

    /// The key or button of the device that is there now. Null while there is none, and for codes
    /// that stand for more than one button or none at all.
    static const engine::ButtonControl* GetControl(int code);

    /// Where two lists of codes differ, as far as both go.
    static std::vector<bool> DiffMask(std::span<const int> a, std::span<const int> b);
};

}  // namespace game
