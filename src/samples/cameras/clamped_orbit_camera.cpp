#include "samples/cameras/clamped_orbit_camera.h"

#include "engine/object/describe.h"
#include "engine/physics/rigidbody.h"

namespace game {

void ClampedOrbitCamera::Start() {
    BeginAt(*transform());
    if (auto body = GetComponent<engine::Rigidbody>()) body->freezeRotation = true;
}

void ClampedOrbitCamera::Update() {
    if (!target) return;
    Turn();
    Place(*transform(), engine::Vector3::zero);
}

void ClampedOrbitCamera::Describe(engine::Type<ClampedOrbitCamera>& type) {
    type.Base<Behaviour>();
    DescribeOrbit(type);
    type.OnStart(&ClampedOrbitCamera::Start);
    type.OnUpdate(&ClampedOrbitCamera::Update);
}

}  // namespace game
