#include "samples/cameras/damped_orbit_camera.h"

#include <cmath>

#include "engine/object/describe.h"
#include "samples/cameras/camera_rig.h"
#include "samples/controls.h"

namespace game {

using engine::GameObject;
using engine::Input;
using engine::KeyCode;
using engine::Quaternion;
using engine::Vector3;
namespace Mathf = engine::Mathf;

namespace {

/// Assumed duration of each frame in seconds; the real duration is ignored.
constexpr float step = 0.02f;

}  // namespace

void DampedOrbitCamera::Init() {
    if (!target) {
        auto made = GameObject::Create("Camera Target");
        made->transform()->SetPosition(transform()->position() + transform()->forward() * distance);
        target = made->transform();
    }
    distanceNow_ = distanceGoal_ = distance;
    rotation_ = transform()->rotation();
    yaw_ = transform()->eulerAngles().y;
    pitch_ = PitchOf(transform()->eulerAngles());
}

void DampedOrbitCamera::Update() {
    if (!target) return;
    const bool isDollied = Input::GetMouseButton(2) && Input::GetKey(KeyCode::LeftAlt) &&
                           Input::GetKey(KeyCode::LeftControl);
    if (isDollied) {
        distanceGoal_ -= Input::GetAxis(mouseY) * step * static_cast<float>(zoomRate) * 0.125f *
                         std::abs(distanceGoal_);
    } else if (Input::GetMouseButton(0)) {
        Drag();
    } else {
        Rest();
    }
    Place();
}

void DampedOrbitCamera::Drag() {
    yaw_ += Input::GetAxis(mouseX) * xSpeed * step;
    pitch_ -= Input::GetAxis(mouseY) * ySpeed * step;
    TurnTo(damping * step);
    idleTime_ = spinRamp_ = 0.0f;
}

void DampedOrbitCamera::Rest() {
    idleTime_ += step;
    if (idleTime_ > idleDelay && idleDelay > 0.0f) {
        spinRamp_ = Mathf::Clamp01(spinRamp_ + (spinRamp_ + step) * 0.005f);
        yaw_ += xSpeed * 0.001f * spinRamp_;
    }
    TurnTo(damping * step * 2.0f);
}

void DampedOrbitCamera::TurnTo(float ease) {
    pitch_ = ClampAngle(pitch_, static_cast<float>(yMinLimit), static_cast<float>(yMaxLimit));
    rotation_ =
        Quaternion::Lerp(transform()->rotation(), Quaternion::Euler(pitch_, yaw_, 0.0f), ease);
    transform()->SetRotation(rotation_);
}

void DampedOrbitCamera::Place() {
    distanceGoal_ -=
        Input::GetAxis(wheel) * step * static_cast<float>(zoomRate) * std::abs(distanceGoal_);
    distanceGoal_ = Mathf::Clamp(distanceGoal_, minDistance, maxDistance);
    distanceNow_ = Mathf::Lerp(distanceNow_, distanceGoal_, damping * step);
    transform()->SetPosition(target->position() -
                             (rotation_ * Vector3::forward * distanceNow_ + targetOffset));
}

void DampedOrbitCamera::Describe(engine::Type<DampedOrbitCamera>& type) {
    type.Base<Behaviour>();
    type.Field("target", &DampedOrbitCamera::target);
    type.Field("targetOffset", &DampedOrbitCamera::targetOffset);
    type.Field("distance", &DampedOrbitCamera::distance);
    type.Field("maxDistance", &DampedOrbitCamera::maxDistance);
    type.Field("minDistance", &DampedOrbitCamera::minDistance);
    type.Field("xSpeed", &DampedOrbitCamera::xSpeed);
    type.Field("ySpeed", &DampedOrbitCamera::ySpeed);
    type.Field("yMinLimit", &DampedOrbitCamera::yMinLimit);
    type.Field("yMaxLimit", &DampedOrbitCamera::yMaxLimit);
    type.Field("zoomRate", &DampedOrbitCamera::zoomRate);
    type.Field("damping", &DampedOrbitCamera::damping);
    type.Field("idleDelay", &DampedOrbitCamera::idleDelay);
    type.OnEnable(&DampedOrbitCamera::Init);
    type.OnStart(&DampedOrbitCamera::Init);
    type.OnUpdate(&DampedOrbitCamera::Update);
}

}  // namespace game
