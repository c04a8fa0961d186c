#pragma once

#include "engine/input/input.h"
#include "engine/object/behaviour.h"

namespace game {

/// Walks the `CharacterController` beside it: ahead and back by keys, turned by keys and by the
/// camera. While the jump button is held it rises.
class KeyboardWalker : public engine::Behaviour {
public:
    /// In units a second.
    float walkSpeed = 5.0f;
    engine::KeyCode runKey = engine::KeyCode::LeftShift;
    float runSpeed = 10.0f;
    /// Degrees in each frame in which a key turns it, and for each degree of the camera's turn.
    float turnSpeed = 3.0f;
    float jumpSpeed = 5.0f;
    /// It begins to fall anew in each frame, and so sinks slowly.
    float gravity = 100.0f;

    bool panelHidden = false;
    engine::KeyCode panelKey = engine::KeyCode::I;
    engine::Ref<engine::GameObject> panelObject;
    engine::KeyCode extraKey = engine::KeyCode::F;
    engine::Ref<engine::GameObject> extraObject;

    /// The body turns with the camera.
    bool followCamera = true;
    engine::KeyCode followKey = engine::KeyCode::K;
    /// Shown while the jump button is held.
    engine::Ref<engine::GameObject> jumpIndicator;
    /// The active one with the tag `cameraTag`.
    engine::Ref<engine::GameObject> cameraObject;

    static void Describe(engine::Type<KeyboardWalker>& type);

private:
    void Start();
    void Update();
    void Walk();
    void Turn();
    void FollowKeys();

    engine::Vector3 lastCameraAngles_;
};

}  // namespace game
