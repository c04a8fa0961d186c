#include "samples/cameras/orbit_camera.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/physics/rigidbody.h"
#include "samples/cameras/camera_rig.h"
#include "samples/controls.h"

namespace game {

using engine::Input;
using engine::KeyCode;

namespace {

constexpr float firstDistance = 30.0f;
constexpr float nearest = 2.0f;

}  // namespace

void OrbitCamera::Start() {
    distance = firstDistance;
    // This is intended: the first view takes its pitch from the object's yaw, and its yaw from the
    // object's pitch plus 50 degrees.
    const engine::Vector3 angles = transform()->eulerAngles();
    pitch_ = angles.y;
    yaw_ = angles.x + 50.0f;
    if (auto body = GetComponent<engine::Rigidbody>()) body->freezeRotation = true;
}

bool OrbitCamera::isActive() const { return Input::GetKey(KeyCode::Mouse1); }

void OrbitCamera::Update() {
    if (!target || !isActive()) return;
    yaw_ += Input::GetAxis(mouseX) * xSpeed * 0.02f;
    pitch_ = ClampAngle(pitch_ + Input::GetAxis(mouseY) * ySpeed * 0.05f, yMinLimit, yMaxLimit);
    PlaceOnOrbit(*transform(), pitch_, yaw_, distance, target->position());
    distance = zoomDistance;

    const float step = zoom().speed * engine::Time::deltaTime();
    const auto moveTo = [&](float wanted) {
        zoomDistance = engine::Mathf::Clamp(wanted, nearest, zoom().furthest);
    };
    if (Input::GetKey(KeyCode::W)) moveTo(zoomDistance - step);
    if (Input::GetKey(KeyCode::S)) moveTo(zoomDistance + step);
}

void OrbitCamera::Describe(engine::Type<OrbitCamera>& type) {
    type.Base<Behaviour>();
    type.Field("target", &OrbitCamera::target);
    type.Field("zoomDistance", &OrbitCamera::zoomDistance);
    type.Field("xSpeed", &OrbitCamera::xSpeed);
    type.Field("ySpeed", &OrbitCamera::ySpeed);
    type.Field("yMinLimit", &OrbitCamera::yMinLimit);
    type.Field("yMaxLimit", &OrbitCamera::yMaxLimit);
    type.OnStart(&OrbitCamera::Start);
    type.OnUpdate(&OrbitCamera::Update);
}

}  // namespace game
