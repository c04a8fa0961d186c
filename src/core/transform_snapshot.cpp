#include "core/transform_snapshot.h"

#include "engine/object/transform.h"

namespace game {

using engine::Vector3;

TransformSnapshot TransformSnapshot::Capture(const engine::Transform& transform) {
    return {transform.localScale(), transform.localEulerAngles(), transform.localPosition()};
}

TransformSnapshot TransformSnapshot::Lerp(const TransformSnapshot& a, const TransformSnapshot& b,
                                          float t) {
    return {Vector3::Lerp(a.scale, b.scale, t), Vector3::Lerp(a.eulerAngles, b.eulerAngles, t),
            Vector3::Lerp(a.position, b.position, t)};
}

void TransformSnapshot::ApplyTo(engine::Transform& transform) const {
    transform.SetLocalPosition(position);
    transform.SetLocalRotation(Rotation());
    transform.SetLocalScale(scale);
}

}  // namespace game
