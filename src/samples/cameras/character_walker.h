#pragma once

#include "engine/audio/audio_source.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/contacts.h"

namespace game {

/// Turns the view with the mouse. Vertical mouse movement turns this component's object, the
/// camera, up and down; horizontal movement turns `body` to the sides.
class MouseLook : public engine::Behaviour {
public:
    /// Degrees per second by which the view turns while the mouse moves at 20 pixels per frame.
    float sensitivity = 100.0f;
    /// The body that turns to the sides; may be null.
    engine::Ref<engine::Transform> body;

    static void Describe(engine::Type<MouseLook>& type);

private:
    void Start();
    void Update();

    float pitch_ = 0.0f;
};

/// Walks with W, A, S and D, jumps with Space, and plays footsteps.
class CharacterWalker : public engine::Behaviour {
public:
    engine::Ref<engine::CharacterController> controller;
    /// Units per second.
    float speed = 8.0f;
    /// Vertical acceleration in units per second squared; negative values pull down.
    float gravity = -9.81f;
    float jumpHeight = 3.0f;
    /// Object at the feet of the body, where the component looks for the ground.
    engine::Ref<engine::Transform> groundCheck;
    /// The body stands on the ground if a collider is at most this far from `groundCheck`.
    float groundDistance = 0.4f;
    /// Bit mask of the layers whose colliders count as ground.
    int groundMask = 0;
    /// Sound of a footstep, played by the `AudioSource` on the same object.
    engine::Ref<engine::AudioClip> footstepClip;
    /// Seconds between two footsteps.
    float stepInterval = 0.0f;

    bool isGrounded() const { return isGrounded_; }
    /// Returns the velocity of jumps and falls, which doesn't include walking.
    const engine::Vector3& velocity() const { return velocity_; }

    static void Describe(engine::Type<CharacterWalker>& type);

private:
    void Update();
    void Step();

    bool isGrounded_ = false;
    engine::Vector3 velocity_;
    float stepTimer_ = 0.0f;
};

/// Pushes the rigidbodies that the `CharacterController` on the same object walks into.
class RigidbodyPusher : public engine::Behaviour {
public:
    /// Speed that a horizontal push gives a rigidbody, in units per second.
    float pushPower = 2.0f;

    static void Describe(engine::Type<RigidbodyPusher>& type);

private:
    void Push(const engine::ControllerColliderHit& hit);
};

}  // namespace game
