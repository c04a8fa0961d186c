#pragma once

#include <optional>

#include "engine/graphics/camera.h"
#include "engine/physics/rigidbody.h"

namespace game {

/// Pushes a body where the camera looks, so that it flies on and bumps into things: by W, A, S, D
/// or the arrows. The wheel makes it faster or slower, and the mouse turns the view.
class RigidbodyFlyCamera : public engine::Behaviour {
public:
    /// The force of each key, and the greatest speed; `speedMultiplier` changes both.
    float acceleration = 10.0f;
    float lookSensitivity = 3.0f;
    float scrollFactor = 0.2f;
    /// The part of a turn that is left after a frame.
    float lookSmoothing = 0.9f;
    /// The part of its speed that it loses in a physics step.
    float damping = 0.1f;
    /// Never below 0.
    float speedMultiplier = 1.0f;
    /// The main camera when there is none.
    engine::Ref<engine::Camera> viewCamera;
    /// The one of its own object when there is none.
    engine::Ref<engine::Rigidbody> body;

    static void Describe(engine::Type<RigidbodyFlyCamera>& type);

private:
    void Enable();
    void Disable();
    void Start();
    void FixedUpdate();
    void Update();

    /// Where the mouse has turned it.
    std::optional<engine::Quaternion> targetRotation_;
};

}  // namespace game
