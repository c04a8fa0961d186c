#include "samples/cameras/camera_rig.h"

#include <cmath>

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

float PitchOf(const Vector3& eulerAngles) { return std::remainder(eulerAngles.x, 360.0f); }

Vector3 TurnView(const Vector3& eulerAngles, const Vector3& turn) {
    const float pitch = engine::Mathf::Clamp(PitchOf(eulerAngles) + turn.x, -90.0f, 90.0f);
    return {pitch, eulerAngles.y + turn.y, 0.0f};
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
