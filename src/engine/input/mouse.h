#pragma once

#include <array>
#include <cstdint>

#include "engine/input/button_control.h"
#include "engine/math/vector.h"

namespace engine {

enum class MouseButton : uint8_t { Left, Right, Middle, Back, Forward };

class Mouse {
public:
    /// Null while there is none. The controls stay where they are when it goes and comes back.
    static const Mouse* current();

    const ButtonControl& operator[](MouseButton button) const {
        return buttons_[static_cast<uint8_t>(button)];
    }

    /// Pixels from the bottom-left corner of the screen. In a frame that shows a press or a
    /// release, it is where that was.
    Vector2 position() const { return position_; }

    /// How far it was moved this frame, also while the pointer is locked to its place.
    Vector2 delta() const { return delta_; }

    /// Notches that the wheel turned this frame; y above 0 is up.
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
