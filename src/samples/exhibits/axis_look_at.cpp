#include "samples/exhibits/axis_look_at.h"

#include <cmath>

#include "engine/object/describe.h"

namespace game {

void AxisLookAt::Look() {
    if (!target) return;
    transform()->LookAt(*target->transform());
    const engine::Vector3 angles = transform()->eulerAngles();
    // Convert the angle to the range of -180 to 180 degrees before scaling it: half of 350 must be
    // -5, not 175.
    const auto turn = [](float angle, float scale) {
        return std::remainder(angle, 360.0f) * scale;
    };
    transform()->SetEulerAngles(
        {turn(angles.x, axisScale.x), turn(angles.y, axisScale.y), turn(angles.z, axisScale.z)});
}

void AxisLookAt::Describe(engine::Type<AxisLookAt>& type) {
    type.Base<Behaviour>();
    type.Field("target", &AxisLookAt::target);
    type.Field("axisScale", &AxisLookAt::axisScale);
    type.Field("useLateUpdate", &AxisLookAt::useLateUpdate);
    type.OnUpdate(&AxisLookAt::Update);
    type.OnLateUpdate(&AxisLookAt::LateUpdate);
}

}  // namespace game
