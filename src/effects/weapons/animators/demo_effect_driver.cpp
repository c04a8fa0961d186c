#include "effects/weapons/animators/demo_effect_driver.h"

#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/particles/particle_system.h"

namespace game {

using engine::Vector3;

void DemoEffectDriver::Start() {
    if (announceOnStart) gameObject()->BroadcastMessage(spawnedMessage);
    if (replayLoop) {
        DelayedCallScheduler::Instance()->Schedule(this, 4.0f, [this] { Replay(); });
    }
}

void DemoEffectDriver::Replay() {
    gameObject()->BroadcastMessage(spawnedMessage);
    for (const auto& particles : GetComponentsInChildren<engine::ParticleSystem>()) {
        particles->Stop(false);
        particles->Play(false);
    }
}

void DemoEffectDriver::OnSpawned() {
    sliding_ = false;
    MoveTo(slideFrom);
    auto& scheduler = *DelayedCallScheduler::Instance();
    scheduler.Cancel(slideTimerId_);
    slideTimerId_ = scheduler.Schedule(
        this, 3.0f, [this] { sliding_ = true; }, 1);
}

void DemoEffectDriver::Update() {
    if (!sliding_ || !mover) return;
    MoveTo(Vector3::Lerp(mover->localPosition(), slideTo, engine::Time::deltaTime() * slideSpeed));
}

void DemoEffectDriver::MoveTo(const Vector3& position) {
    if (!mover) return;
    mover->SetLocalPosition(position);
    if (follower) follower->SetPosition(mover->position());
}

void DemoEffectDriver::Describe(engine::Type<DemoEffectDriver>& type) {
    type.Base<Behaviour>();
    type.Field("announceOnStart", &DemoEffectDriver::announceOnStart);
    type.Field("replayLoop", &DemoEffectDriver::replayLoop);
    type.Field("mover", &DemoEffectDriver::mover);
    type.Field("slideFrom", &DemoEffectDriver::slideFrom);
    type.Field("slideTo", &DemoEffectDriver::slideTo);
    type.Field("slideSpeed", &DemoEffectDriver::slideSpeed);
    type.Field("follower", &DemoEffectDriver::follower);
    type.OnStart(&DemoEffectDriver::Start);
    type.OnUpdate(&DemoEffectDriver::Update);
    type.Method(spawnedMessage, &DemoEffectDriver::OnSpawned);
}

}  // namespace game
