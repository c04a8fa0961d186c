#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// What turns a camera round its target after the mouse. The camera's component says when.
class MouseOrbit {
public:
    /// Without one the camera stays where it is.
    engine::Ref<engine::Transform> target;
    float distance;
    /// How fast the mouse turns it to the side and up.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// How far it may look up (below 0) and down, in degrees.
    float yMinLimit = -20.0f;
    float yMaxLimit = 80.0f;

protected:
    explicit MouseOrbit(float distance) : distance(distance) {}

    /// Goes on from where the camera looks.
    void BeginAt(const engine::Transform& camera);
    /// By as much as the mouse has moved in this frame.
    void Turn();
    /// The camera looks at a point that lies `offset` from its target.
    void Place(engine::Transform& camera, const engine::Vector3& offset) const;

    template <class T>
    static void DescribeOrbit(engine::Type<T>& type) {
        type.Field("target", &MouseOrbit::target);
        type.Field("distance", &MouseOrbit::distance);
        type.Field("xSpeed", &MouseOrbit::xSpeed);
        type.Field("ySpeed", &MouseOrbit::ySpeed);
        type.Field("yMinLimit", &MouseOrbit::yMinLimit);
        type.Field("yMaxLimit", &MouseOrbit::yMaxLimit);
    }

private:
    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

}  // namespace game
