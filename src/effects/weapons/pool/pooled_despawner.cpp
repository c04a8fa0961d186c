#include "effects/weapons/pool/pooled_despawner.h"

#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool_manager.h"
#include "engine/object/describe.h"

namespace game {

void PooledDespawner::OnSpawned() {
    auto& scheduler = *DelayedCallScheduler::Instance();
    scheduler.Cancel(timerId_);
    timerId_ = scheduler.Schedule(this, lifetime, [this] {
        if (!IsStillNeeded()) Despawn();
    });
}

void PooledDespawner::OnDespawned() { DelayedCallScheduler::Instance()->Cancel(timerId_); }

void PooledDespawner::Despawn() { EffectPoolManager::SharedPool().Despawn(gameObject()); }

void PooledDespawner::Describe(engine::Type<PooledDespawner>& type) {
    type.Base<Behaviour>();
    type.Field("lifetime", &PooledDespawner::lifetime);
    type.Method(spawnedMessage, &PooledDespawner::OnSpawned);
    type.Method(despawnedMessage, &PooledDespawner::OnDespawned);
}

}  // namespace game
