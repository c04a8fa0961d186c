#pragma once

#include <string_view>

#include "engine/input/touch.h"
#include "engine/math/vector.h"

namespace engine {

/// Keys and mouse buttons by number. Letters and digits have the number of their character.
// clang-format off
enum class KeyCode : int {
    None = 0, Escape = 27, Space = 32,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    A = 97, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    UpArrow = 273, DownArrow, RightArrow, LeftArrow,
    PageUp = 280, PageDown, F1, F2, F3, F4, F5,
    RightShift = 303, LeftShift, RightControl, LeftControl, RightAlt, LeftAlt,
    Mouse0 = 323, Mouse1, Mouse2
};
// clang-format on

/// What the player does, asked by name or number, for small components that need no bindings of
/// their own. Whoever wants a device itself reads `Keyboard`, `Mouse` and `Gamepad`.
///
///     position += transform()->forward() * Input::GetAxis("vertical") * speed * Time::deltaTime();
///     if (Input::GetKeyDown(KeyCode::L)) LoadNext();
///
/// A device that is missing is one that nobody touches.
class Input {
public:
    /// - "horizontal", "vertical": from -1 to 1; A, D, W, S and the arrows at once, else the left
    ///   stick
    /// - "mouseX", "mouseY": 0.05 for each pixel that the mouse was moved this frame
    /// - "wheel": 0.1 for each notch of this frame, up being positive
    ///
    /// Another name is an `Error`.
    static float GetAxis(std::string_view name);

    /// "jump" (Space), "fire" (the left mouse button) or "run" (the left Shift); on a gamepad the
    /// lower face button, the right trigger and the left stick. Another name is an `Error`.
    static bool GetButton(std::string_view name);
    static bool GetButtonDown(std::string_view name);

    /// `Down` and `Up` hold for the whole frame in which it was pressed or released. `None` never
    /// is.
    static bool GetKey(KeyCode key);
    static bool GetKeyDown(KeyCode key);
    static bool GetKeyUp(KeyCode key);

    /// By its name in `Key`; false when none is called so.
    static bool GetKey(std::string_view keyName);

    /// 0 is the left button, 1 the right one, 2 the wheel.
    static bool GetMouseButton(int button);
    static bool GetMouseButtonDown(int button);
    static bool GetMouseButtonUp(int button);

    /// Pixels from the bottom-left corner of the screen; z is 0.
    static Vector3 mousePosition();
    /// In notches.
    static Vector2 mouseScrollDelta();

    static int touchCount() { return static_cast<int>(Touchscreen::touches().size()); }
    static const Touch& GetTouch(int index) { return Touchscreen::touches().at(index); }
};

}  // namespace engine
