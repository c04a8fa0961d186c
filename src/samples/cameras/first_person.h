#pragma once

#include "engine/app/cursor.h"
#include "engine/graphics/camera.h"
#include "engine/physics/character_controller.h"

namespace game {

/// Walks as if on ice: the keys say where to, and it takes its time to get that fast. The left
/// Shift runs. The mouse turns the body, and up and down the camera, as far as one likes.
class FirstPersonWalker : public engine::Behaviour {
public:
    engine::CursorLockMode cursorLockMode = engine::CursorLockMode::Locked;
    bool cursorVisible = false;
    /// Units a second.
    float walkSpeed = 2.0f;
    float runSpeed = 4.0f;
    float gravity = 9.8f;
    /// A child.
    engine::Ref<engine::Transform> cameraTransform;
    /// Degrees a second for each unit of the mouse.
    float lookSpeed = 45.0f;
    /// On: whoever moves the mouse up looks up.
    bool invertY = true;
    /// Higher is quicker; with 0 it never moves.
    float smoothing = 1.0f;

    const engine::Vector3& velocity() const { return velocity_; }

    static void Describe(engine::Type<FirstPersonWalker>& type);

private:
    void Start();
    void Update();
    void Move();
    void Look();

    engine::Ref<engine::CharacterController> controller_;
    engine::Vector3 targetVelocity_;
    engine::Vector3 velocity_;
};

/// Walks at once where the keys say. The left Shift doubles its pace ahead, Space jumps. The mouse
/// turns the body, and the camera among its children up and down.
class FirstPersonController : public engine::Behaviour {
public:
    /// Units a second.
    float moveSpeed = 6.0f;
    float mouseSensitivity = 5.0f;
    float jumpSpeed = 10.0f;

    /// It goes on growing downwards while it stands: who walks off an edge drops like a stone.
    float verticalVelocity() const { return verticalVelocity_; }

    static void Describe(engine::Type<FirstPersonController>& type);

private:
    void Start();
    void Update();
    void Look();

    float pitch_ = 0.0f;
    float verticalVelocity_ = 0.0f;
    engine::Ref<engine::CharacterController> controller_;
    engine::Ref<engine::Camera> viewCamera_;
};

}  // namespace game
