#pragma once

#include <array>
#include <cstdint>

#include "engine/input/button_control.h"
#include "engine/math/vector.h"

namespace engine {

enum class MouseButton : uint8_t { Left, Right, Middle, Back, Forward };

class Mouse {
public:
    /// Returns null while no mouse is plugged in. Pointers to its buttons stay valid when the mouse
    /// is unplugged and plugged in again.
    static const Mouse* current();

    const ButtonControl& operator[](MouseButton button) const {
        return buttons_[static_cast<uint8_t>(button)];
    }

    /// Returns the pointer's position, in pixels from the bottom-left corner of the screen. If a
    /// button was pressed or released in this frame, this is where the pointer was at that moment.
    Vector2 position() const { return position_; }

    /// Returns the mouse's movement in this frame, in pixels, even if the pointer is locked in
    /// place.
    Vector2 delta() const { return delta_; }

    /// Returns the number of notches by which the wheel was turned in this frame; positive y is up.
    Vector2 scroll() const { return scroll_; }

private:
    friend class Devices;

    bool plugged_ = true;
    std::array<ButtonControl, 5> buttons_;
    Vector2 position_;
    Vector2 delta_;
    Vector2 scroll_;
};

}  // namespace engine
