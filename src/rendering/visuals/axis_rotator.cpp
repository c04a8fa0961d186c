#include "rendering/visuals/axis_rotator.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

void AxisRotator::Update() {
    const float angle = speed * engine::Time::deltaTime();
    transform()->Rotate(rotateX ? angle : 0.0f, rotateY ? angle : 0.0f, rotateZ ? angle : 0.0f);
}

void AxisRotator::Describe(engine::Type<AxisRotator>& type) {
    type.Base<Behaviour>();
    type.Field("speed", &AxisRotator::speed);
    type.Field("rotateX", &AxisRotator::rotateX);
    type.Field("rotateY", &AxisRotator::rotateY);
    type.Field("rotateZ", &AxisRotator::rotateZ);
    type.OnUpdate(&AxisRotator::Update);
}

}  // namespace game
