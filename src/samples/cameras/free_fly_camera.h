#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// A flying camera that turns with the mouse. W, A, S and D or the arrow keys move it forwards,
/// backwards and sideways. E and Q move it up and down relative to the camera's rotation, Space and
/// the left Ctrl key relative to the world. Shift makes it faster.
class FreeFlyCamera : public engine::Behaviour {
public:
    /// Units per second.
    float moveSpeed = 10.0f;
    /// Units per second while Shift is held.
    float fastMoveSpeed = 100.0f;
    /// Degrees of rotation for 20 pixels of mouse movement.
    float lookSensitivity = 3.0f;
    /// Units that the camera moves forwards for 10 notches of the wheel.
    float zoomSpeed = 10.0f;
    /// Like `zoomSpeed`, but while Shift is held.
    float fastZoomSpeed = 50.0f;

    /// Hides the mouse pointer, and lets the mouse turn the view. Called when the component is
    /// enabled.
    void StartLooking();
    /// Shows the mouse pointer again; the mouse then doesn't turn the view.
    void StopLooking();

    static void Describe(engine::Type<FreeFlyCamera>& type);

private:
    void Update();

    bool looking_ = false;
};

}  // namespace game
