#include "samples/cameras/zoom_orbit_rig.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "samples/cameras/camera_rig.h"
#include "samples/controls.h"

namespace game {

using engine::Input;
using engine::Vector3;
namespace Mathf = engine::Mathf;

namespace {

constexpr float zoomStep = 0.1f;
constexpr float minPitch = -20.0f;

}  // namespace

void ZoomOrbitRig::Update() {
    const float turned = Input::GetAxis(wheel);
    if (turned != 0.0f) zoom = Mathf::Clamp01(zoom + (turned > 0.0f ? zoomStep : -zoomStep));
    smoothZoom_ = Mathf::Lerp(smoothZoom_, zoom, engine::Time::deltaTime() * zoomSmoothing);
    if (movedObject && zoomInPoint && zoomOutPoint) {
        movedObject->SetPosition(
            Vector3::Lerp(zoomOutPoint->position(), zoomInPoint->position(), smoothZoom_));
    }
    if (Input::GetMouseButton(0)) Turn();
}

void ZoomOrbitRig::Turn() {
    const Vector3 angles = transform()->localEulerAngles();
    transform()->SetLocalEulerAngles(
        {Mathf::Clamp(PitchOf(angles) + Input::GetAxis(mouseY) * rotateSpeed, minPitch, maxPitch),
         angles.y + Input::GetAxis(mouseX) * rotateSpeed, 0.0f});
}

void ZoomOrbitRig::Describe(engine::Type<ZoomOrbitRig>& type) {
    type.Base<Behaviour>();
    type.Field("movedObject", &ZoomOrbitRig::movedObject);
    type.Field("zoomInPoint", &ZoomOrbitRig::zoomInPoint);
    type.Field("zoomOutPoint", &ZoomOrbitRig::zoomOutPoint);
    type.Field("zoomSmoothing", &ZoomOrbitRig::zoomSmoothing);
    type.Field("rotateSpeed", &ZoomOrbitRig::rotateSpeed);
    type.Field("maxPitch", &ZoomOrbitRig::maxPitch);
    type.Field("zoom", &ZoomOrbitRig::zoom);
    type.OnUpdate(&ZoomOrbitRig::Update);
}

}  // namespace game
