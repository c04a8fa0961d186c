#include "samples/exhibits/axis_look_at.h"

#include "engine/object/describe.h"

namespace game {

void AxisLookAt::Look() {
    if (!target) return;
    transform()->LookAt(*target->transform());
    transform()->SetEulerAngles(engine::Vector3::Scale(transform()->eulerAngles(), axisScale));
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
