#pragma once

#include "engine/audio/audio_source.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/contacts.h"

namespace game {

/// Looks around with the mouse: up and down by the camera that it sits on, to the side with the
/// whole body.
class MouseLook : public engine::Behaviour {
public:
    float sensitivity = 100.0f;
    engine::Ref<engine::Transform> body;

    static void Describe(engine::Type<MouseLook>& type);

private:
    void Start();
    void Update();

    float pitch_ = 0.0f;
};

/// Walks by W, A, S and D, jumps with Space, and can be heard. It stands on whatever touches its
/// feet.
class CharacterWalker : public engine::Behaviour {
public:
    engine::Ref<engine::CharacterController> controller;
    float speed = 8.0f;
    float gravity = -9.81f;
    float jumpHeight = 3.0f;
    /// Where the feet are, how far around them there may be ground, and on which layers.
    engine::Ref<engine::Transform> groundCheck;
    float groundDistance = 0.4f;
    int groundMask = 0;
    /// A step sounds from the source beside this.
    engine::Ref<engine::AudioClip> footstepClip;
    /// In seconds.
    float stepInterval = 0.0f;

    bool isGrounded() const { return isGrounded_; }
    const engine::Vector3& velocity() const { return velocity_; }

    static void Describe(engine::Type<CharacterWalker>& type);

private:
    void Update();
    void Step();

    bool isGrounded_ = false;
    /// Beside what the keys do: how fast it falls.
    engine::Vector3 velocity_;
    float stepTimer_ = 0.0f;
};

/// Shoves the loose bodies that the character controller beside it walks into.
class RigidbodyPusher : public engine::Behaviour {
public:
    float pushPower = 2.0f;

    static void Describe(engine::Type<RigidbodyPusher>& type);

private:
    void Push(const engine::ControllerColliderHit& hit);
};

}  // namespace game
