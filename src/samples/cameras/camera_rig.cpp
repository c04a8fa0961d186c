#include "samples/cameras/camera_rig.h"

#include "engine/app/cursor.h"
#include "engine/object/transform.h"

namespace game {

using engine::Quaternion;
using engine::Vector3;

float ClampAngle(float angle, float min, float max) {
    if (angle < -360.0f) angle += 360.0f;
    if (angle > 360.0f) angle -= 360.0f;
    return engine::Mathf::Clamp(angle, min, max);
}

void PlaceOnOrbit(engine::Transform& camera, float pitch, float yaw, float distance,
                  const Vector3& target) {
    const Quaternion rotation = Quaternion::Euler(pitch, yaw, 0.0f);
    camera.SetRotation(rotation);
    camera.SetPosition(rotation * Vector3(0.0f, 0.0f, -distance) + target);
}

void CaptureCursor() {
    engine::Cursor::SetVisible(false);
    engine::Cursor::SetLockState(engine::CursorLockMode::Locked);
}

void ReleaseCursor() {
    engine::Cursor::SetVisible(true);
    engine::Cursor::SetLockState(engine::CursorLockMode::None);
}

}  // namespace game
