#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns round its target with every movement of the mouse; holding the left button rests it.
class TargetOrbitCamera : public engine::Behaviour {
public:
    /// The object of the scene that is called `Target`, when there is one.
    engine::Ref<engine::Transform> target;
    float distance = 10.0f;
    /// How fast the mouse turns it to the side and up.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// How far it may look up (below 0) and down, in degrees.
    int yMinLimit = -20;
    int yMaxLimit = 80;
    /// The wheel changes the distance by a share of itself.
    int zoomRate = 25;
    /// It looks at a point so far above the target.
    float heightOffset = 0.0f;

    static void Describe(engine::Type<TargetOrbitCamera>& type);

private:
    void Start();
    void Update();

    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

}  // namespace game
