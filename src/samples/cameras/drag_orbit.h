#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Either mouse button turns the camera round its target, and the wheel draws it nearer. A drag
/// in the upper left corner of the screen belongs to the panel that stands there.
class DragOrbit {
public:
    /// Without one the camera stays where it is.
    engine::Ref<engine::Transform> target;
    /// Never below 2 for long.
    float distance;
    /// How fast the mouse turns it to the side and up.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// How far it may look up (below 0) and down, in degrees.
    float yMinLimit = -20.0f;
    float yMaxLimit = 80.0f;

protected:
    explicit DragOrbit(float distance) : distance(distance) {}

    /// Goes on from where the camera looks.
    void BeginAt(const engine::Transform& camera);
    /// What one frame does. The camera looks at a point that lies `offset` from its target.
    void Orbit(engine::Transform& camera, const engine::Vector3& offset, float panelScale);

    template <class T>
    static void DescribeOrbit(engine::Type<T>& type) {
        type.Field("target", &DragOrbit::target);
        type.Field("distance", &DragOrbit::distance);
        type.Field("xSpeed", &DragOrbit::xSpeed);
        type.Field("ySpeed", &DragOrbit::ySpeed);
        type.Field("yMinLimit", &DragOrbit::yMinLimit);
        type.Field("yMaxLimit", &DragOrbit::yMaxLimit);
    }

private:
    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
    /// That of the last time that the camera was placed.
    float appliedDistance_ = 0.0f;
};

/// The plain one of these cameras.
class DpiOrbitCamera : public engine::Behaviour, public DragOrbit {
public:
    DpiOrbitCamera() : DragOrbit(10.0f) {}

    static void Describe(engine::Type<DpiOrbitCamera>& type);

private:
    void Start() { BeginAt(*transform()); }
    void Update();
};

}  // namespace game
