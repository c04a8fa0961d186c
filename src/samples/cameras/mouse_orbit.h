#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Base of camera components that orbit a target with the mouse. Derived classes decide when the
/// mouse turns the camera.
class MouseOrbit {
public:
    /// The object to orbit. If null, the camera doesn't move.
    engine::Ref<engine::Transform> target;
    float distance;
    /// Sensitivity to horizontal and to vertical mouse movement, in thousandths of a degree per
    /// pixel.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// Smallest and largest pitch in degrees; negative values look up.
    float yMinLimit = -20.0f;
    float yMaxLimit = 80.0f;

protected:
    explicit MouseOrbit(float distance) : distance(distance) {}

    /// Stores the camera's current direction, from which `Turn` continues.
    void BeginAt(const engine::Transform& camera);
    /// Adds the mouse movement of this frame to the stored direction.
    void Turn();
    /// Moves the camera to `distance` from a point, and makes the camera look at that point.
    /// `offset` leads from the target to the point.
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
