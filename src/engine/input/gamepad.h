#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "engine/input/button_control.h"
#include "engine/math/vector.h"

namespace engine {

/// Face buttons are named by their place, whatever is printed on them. Triggers and the four sides
/// of a stick count as pressed from half of their way on.
// clang-format off
enum class GamepadButton : uint8_t {
    North, South, West, East,
    LeftShoulder, LeftTrigger, RightShoulder, RightTrigger,
    LeftStickPress, RightStickPress, Start, Select,
    DpadLeft, DpadRight, DpadUp, DpadDown,
    LeftStickLeft, LeftStickRight, LeftStickUp, LeftStickDown,
    RightStickLeft, RightStickRight, RightStickUp, RightStickDown
};
// clang-format on

/// What is printed on the face buttons.
enum class GamepadFamily : uint8_t {
    Letters,         ///< A at the bottom; also every gamepad that isn't known
    Shapes,          ///< a cross at the bottom
    ClassicShapes,   ///< the same with the older pictures on Start and Select
    SwappedLetters,  ///< B at the bottom
};

/// The gamepad that the player used last, when there are several.
class Gamepad {
public:
    /// Null while there is none. The controls stay where they are when it goes and comes back.
    static const Gamepad* current();

    const ButtonControl& operator[](GamepadButton button) const {
        return buttons_[static_cast<uint8_t>(button)];
    }

    /// From -1 to 1 on each axis, x to the right and y up, as the device tells it: without a dead
    /// zone.
    Vector2 leftStick() const { return leftStick_; }
    Vector2 rightStick() const { return rightStick_; }

    const std::string& name() const { return name_; }
    GamepadFamily family() const { return family_; }

private:
    friend class Devices;

    bool plugged_ = false;
    std::array<ButtonControl, 24> buttons_;
    Vector2 leftStick_;
    Vector2 rightStick_;
    /// Where the sticks go as soon as both of their axes are told.
    Vector2 toldLeftStick_;
    Vector2 toldRightStick_;
    std::string name_;
    GamepadFamily family_ = GamepadFamily::Letters;
};

}  // namespace engine
