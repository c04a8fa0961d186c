#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// A flying camera that reacts only while it has captured the mouse pointer. A click captures the
/// pointer, and Escape releases it. W, A, S, D, E and Q move the camera, the left Shift key makes
/// it faster.
class CursorLockFlyCamera : public engine::Behaviour {
public:
    /// If false, the component disables itself when it starts.
    bool active = true;
    /// Whether the pointer is captured while the right mouse button is held, instead of by a click.
    bool rightButtonMode = false;
    /// Degrees of rotation for 20 pixels of mouse movement.
    float lookSensitivity = 5.0f;
    /// Units per second.
    float moveSpeed = 5.0f;
    /// Units per second while the left Shift key is held.
    float fastSpeed = 50.0f;

    bool isCaptured() const { return captured_; }
    void Capture();
    void Release();

    /// Enables the component if `active` is true, and disables it otherwise. Call this after
    /// changing `active` in a running scene.
    void OnValidate();

    static void Describe(engine::Type<CursorLockFlyCamera>& type);

private:
    void Start() { SetEnabled(active); }
    void Update();
    void Disable() { ReleaseUnless(false); }
    void ReleaseUnless(bool hasFocus);

    bool captured_ = false;
    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

}  // namespace game
