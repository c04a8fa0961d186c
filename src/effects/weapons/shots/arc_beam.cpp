#include "effects/weapons/shots/arc_beam.h"

#include "engine/base/time.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::Vector3;

void ArcBeam::Awake() {
    line_ = GetComponent<engine::LineRenderer>();
    line_->SetPositionCount(pointCount);
    scrollPhase_ = engine::Random::Range(0.0f, 5.0f);
}

void ArcBeam::Update() {
    if (!target) return;
    const Vector3 start = transform()->position();
    const Vector3 end = target->position();
    const Vector3 up = transform()->up();
    const int last = pointCount - 1;
    for (int i = 0; i <= last; ++i) {
        const float share = i < last ? static_cast<float>(i) / static_cast<float>(last) : 1.0f;
        const float lift = std::sin(share * engine::Mathf::PI) * arcHeight;
        line_->SetPosition(i, Vector3::Lerp(start, end, share) + up * lift);
    }
    engine::Material& material = *line_->material();
    const float length = Vector3::Distance(start, end);
    material.SetMainTextureScale({textureTiling / 10.0f * length, 1.0f});
    const float offset = engine::Time::time() * scrollSpeed + scrollPhase_;
    material.SetMainTextureOffset({offset, 0.0f});
}

void ArcBeam::Describe(engine::Type<ArcBeam>& type) {
    type.Base<Behaviour>();
    type.Field("target", &ArcBeam::target);
    type.Field("pointCount", &ArcBeam::pointCount);
    type.Field("arcHeight", &ArcBeam::arcHeight);
    type.Field("textureTiling", &ArcBeam::textureTiling);
    type.Field("scrollSpeed", &ArcBeam::scrollSpeed);
    type.OnAwake(&ArcBeam::Awake);
    type.OnUpdate(&ArcBeam::Update);
}

}  // namespace game
