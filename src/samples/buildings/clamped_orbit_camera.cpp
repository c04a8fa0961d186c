#include "samples/buildings/clamped_orbit_camera.h"

#include "engine/object/describe.h"
#include "engine/physics/rigidbody.h"
#include "samples/cameras/camera_rig.h"

namespace game {

void ClampedOrbitCamera::Start() {
    yaw_ = transform()->eulerAngles().y;
    pitch_ = transform()->eulerAngles().x;
    if (auto body = GetComponent<engine::Rigidbody>()) body->freezeRotation = true;
}

void ClampedOrbitCamera::Update() {
    if (!target) return;
    // So much for each pixel, however long the frame was.
    constexpr float share = 0.02f;
    yaw_ += engine::Input::GetAxis(mouseX) * xSpeed * share;
    pitch_ -= engine::Input::GetAxis(mouseY) * ySpeed * share;
    pitch_ = ClampAngle(pitch_, yMinLimit, yMaxLimit);
    PlaceOnOrbit(*transform(), pitch_, yaw_, distance, target->position());
}

void ClampedOrbitCamera::Describe(engine::Type<ClampedOrbitCamera>& type) {
    type.Base<Behaviour>();
    type.Field("target", &ClampedOrbitCamera::target);
    type.Field("distance", &ClampedOrbitCamera::distance);
    type.Field("xSpeed", &ClampedOrbitCamera::xSpeed);
    type.Field("ySpeed", &ClampedOrbitCamera::ySpeed);
    type.Field("yMinLimit", &ClampedOrbitCamera::yMinLimit);
    type.Field("yMaxLimit", &ClampedOrbitCamera::yMaxLimit);
    type.OnStart(&ClampedOrbitCamera::Start);
    type.OnUpdate(&ClampedOrbitCamera::Update);
}

}  // namespace game
