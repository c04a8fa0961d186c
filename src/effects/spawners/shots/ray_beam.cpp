#include "effects/spawners/shots/ray_beam.h"

#include "effects/spawners/names.h"
#include "effects/spawners/showing/prefab_cyclers.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/physics/physics.h"

namespace game {

using engine::LineRenderer;
using engine::Quaternion;
using engine::Time;
using engine::Vector3;

void RayBeam::Start() {
    line_ = GetComponent<LineRenderer>();
    if (!line_) line_ = gameObject()->AddComponent<LineRenderer>();
    if (material) line_->SetMaterial(material);
    SetWidth(width);
    gameObject()->layer = std::max(engine::LayerMask::NameToLayer(beamLayer), 0);
    if (!impactPrefab) return;
    impact_ = Instantiate(impactPrefab, transform()->position(), transform()->rotation());
    LabelledPrefabCycler::shownEffects().Add(impact_);
}

void RayBeam::Update() {
    timer_ += Time::deltaTime();
    const Vector3 start = transform()->position();
    const Vector3 forward = transform()->forward();
    float length = maxDistance == engine::Mathf::Infinity ? 1000.0f : maxDistance;
    if (const auto hit = engine::Physics::Raycast({start, forward}, maxDistance)) {
        length = hit->distance;
        if (impact_) {
            impact_->transform()->SetPosition(hit->point);
            impact_->transform()->SetRotation(Quaternion::LookRotation(hit->normal));
        }
    }
    if (timer_ > fadeStart) {
        SetWidth(engine::Mathf::Clamp01(currentWidth_ - Time::deltaTime() * fadeSpeed));
        if (currentWidth_ <= 0.0f) Destroy(gameObject());
    }
    line_->SetPositionCount(2);
    line_->SetPosition(0, start);
    line_->SetPosition(1, start + forward * length);
    const auto shown = line_->material();
    if (!shown) return;
    const float offset = -Time::time() * 10.0f * scrollSpeed;
    shown->SetMainTextureOffset({offset, 0.0f});
    shown->SetMainTextureScale({(length + 1.0f) / 10.0f, shown->mainTextureScale().y});
}

void RayBeam::SetWidth(float width) {
    currentWidth_ = width;
    line_->startWidth = line_->endWidth = width;
}

void RayBeam::Describe(engine::Type<RayBeam>& type) {
    type.Base<Behaviour>();
    type.Field("material", &RayBeam::material);
    type.Field("impactPrefab", &RayBeam::impactPrefab);
    type.Field("maxDistance", &RayBeam::maxDistance);
    type.Field("width", &RayBeam::width);
    type.Field("scrollSpeed", &RayBeam::scrollSpeed);
    type.Field("fadeStart", &RayBeam::fadeStart);
    type.Field("fadeSpeed", &RayBeam::fadeSpeed);
    type.OnStart(&RayBeam::Start);
    type.OnUpdate(&RayBeam::Update);
}

}  // namespace game
