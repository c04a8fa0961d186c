#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vector.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended };

/// A finger on the screen, as this frame sees it. One that was lifted stays for one more frame.
struct Touch {
    /// The same from its first frame to its last.
    int64_t fingerId = 0;
    TouchPhase phase = TouchPhase::Began;
    /// Pixels from the bottom-left corner of the screen.
    Vector2 position;
    /// How far it was moved this frame.
    Vector2 deltaPosition;
};

class Touchscreen {
public:
    /// In the order in which they came down; empty without a touchscreen.
    static const std::vector<Touch>& touches();

    /// While it is on, which it is at first, the first finger is also the mouse with its left
    /// button held.
    static void SetSimulatesMouse(bool simulates);
};

}  // namespace engine
