#include "effects/weapons/shots/beam.h"

#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::Vector3;

static const engine::PropertyName beamTexture = "beamTexture";

void Beam::Awake() {
    line_ = GetComponent<engine::LineRenderer>();
    if (!scrollTexture && !frames.empty()) line_->material()->SetMainTexture(frames[0]);
    scrollPhase_ = engine::Random::Range(0.0f, 5.0f);
}

void Beam::OnDespawned() { DelayedCallScheduler::Instance()->Cancel(frameTimerId_); }

std::optional<engine::RaycastHit> Beam::CastRay() const {
    return engine::Physics::Raycast({transform()->position(), transform()->forward()}, maxLength,
                                    hitLayers);
}

void Beam::SetBeamLength(float length, const Vector3& impactPlace) {
    beamLength_ = length;
    ShowLength();
    line_->material()->SetTextureScale(beamTexture, {textureTiling / 10.0f * length, 1.0f});
    if (impactEffect) impactEffect->SetPosition(impactPlace);
    if (muzzleEffect) {
        muzzleEffect->SetPosition(transform()->position() + transform()->forward() * 0.1f);
    }
}

void Beam::ShowLength() { line_->SetPosition(1, {0, 0, beamLength_}); }

void Beam::Scroll(float seconds) {
    if (!scrollTexture) return;
    line_->material()->SetTextureOffset(beamTexture, {scrollSpeed * seconds + scrollPhase_, 0.0f});
}

void Beam::RestartFrames(int repeatCount) {
    auto& scheduler = *DelayedCallScheduler::Instance();
    scheduler.Cancel(frameTimerId_);
    if (frames.size() < 2) return;
    line_->material()->SetMainTexture(frames[0]);
    frameIndex_ = 1;
    frameTimerId_ = scheduler.Schedule(
        this, frameInterval, [this] { NextFrame(); }, repeatCount);
}

void Beam::NextFrame() {
    line_->material()->SetMainTexture(frames[static_cast<size_t>(frameIndex_)]);
    frameIndex_ = (frameIndex_ + 1) % static_cast<int>(frames.size());
}

void Beam::Describe(engine::Type<Beam>& type) {
    type.Base<Behaviour>();
    type.Field("hitLayers", &Beam::hitLayers);
    type.Field("maxLength", &Beam::maxLength);
    type.Field("textureTiling", &Beam::textureTiling);
    type.Field("scrollTexture", &Beam::scrollTexture);
    type.Field("scrollSpeed", &Beam::scrollSpeed);
    type.Field("frames", &Beam::frames);
    type.Field("frameInterval", &Beam::frameInterval);
    type.Field("impactEffect", &Beam::impactEffect);
    type.Field("muzzleEffect", &Beam::muzzleEffect);
    type.OnAwake(&Beam::Awake);
    type.Method(spawnedMessage, &Beam::OnSpawned);
    type.Method(despawnedMessage, &Beam::OnDespawned);
}

}  // namespace game
