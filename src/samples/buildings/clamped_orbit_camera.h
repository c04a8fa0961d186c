#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns round its target with every movement of the mouse.
class ClampedOrbitCamera : public engine::Behaviour {
public:
    /// Without one the camera rests.
    engine::Ref<engine::Transform> target;
    float distance = 5.0f;
    /// How fast the mouse turns it to the side and up.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// How far it may look up (below 0) and down, in degrees.
    float yMinLimit = -20.0f;
    float yMaxLimit = 80.0f;

    static void Describe(engine::Type<ClampedOrbitCamera>& type);

private:
    void Start();
    void Update();

    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

}  // namespace game
