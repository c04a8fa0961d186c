#include "samples/cameras/mouse_orbit.h"

#include "samples/cameras/camera_rig.h"
#include "samples/controls.h"

namespace game {

using engine::Input;

void MouseOrbit::BeginAt(const engine::Transform& camera) {
    yaw_ = camera.eulerAngles().y;
    pitch_ = PitchOf(camera.eulerAngles());
}

void MouseOrbit::Turn() {
    // Don't multiply by the duration of the frame: the axes already contain the mouse movement of
    // the whole frame.
    constexpr float axisScale = 0.02f;
    yaw_ += Input::GetAxis(mouseX) * xSpeed * axisScale;
    pitch_ = ClampAngle(pitch_ - Input::GetAxis(mouseY) * ySpeed * axisScale, yMinLimit, yMaxLimit);
}

void MouseOrbit::Place(engine::Transform& camera, const engine::Vector3& offset) const {
    PlaceOnOrbit(camera, pitch_, yaw_, distance, target->position() + offset);
}

}  // namespace game
