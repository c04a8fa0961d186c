#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Flies where the keys say and looks where the mouse goes: W, A, S, D or the arrows, E and Q along
/// its own up, Space and the left Ctrl along the world's. Shift is fast.
class FreeFlyCamera : public engine::Behaviour {
public:
    /// Units a second.
    float moveSpeed = 10.0f;
    float fastMoveSpeed = 100.0f;
    float lookSensitivity = 3.0f;
    /// How far the wheel moves it.
    float zoomSpeed = 10.0f;
    float fastZoomSpeed = 50.0f;

    /// The mouse turns the view, and the pointer is hidden.
    void StartLooking();
    void StopLooking();

    static void Describe(engine::Type<FreeFlyCamera>& type);

private:
    void Update();

    bool looking_ = false;
};

}  // namespace game
