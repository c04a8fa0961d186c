#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Flies only while it has the mouse. A click gives it to the camera, Escape takes it back; or, in
/// `rightButtonMode`, the camera has it while the right button is held. W, A, S, D, E and Q move
/// it, the left Shift makes it fast.
class CursorLockFlyCamera : public engine::Behaviour {
public:
    /// Whether the component is switched on when it starts.
    bool active = true;
    bool rightButtonMode = false;
    float lookSensitivity = 5.0f;
    /// Units a second.
    float moveSpeed = 5.0f;
    float fastSpeed = 50.0f;

    bool isCaptured() const { return captured_; }
    void Capture();
    void Release();

    /// For whoever has changed `active` while the scene plays.
    void OnValidate();

    static void Describe(engine::Type<CursorLockFlyCamera>& type);

private:
    void Start() { SetEnabled(active); }
    void Update();
    void Disable() { TurnTo(false); }
    void TurnTo(bool hasFocus);

    bool captured_ = false;
    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

}  // namespace game
