#include "engine/content/types.h"

#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool_manager.h"
#include "effects/weapons/pool/held_fire_light.h"
#include "effects/weapons/pool/pooled_despawner.h"
#include "effects/weapons/pool/pooled_sound_despawner.h"

namespace game {

static const engine::TypeList pool([] {
    engine::Types::Add<DelayedCallScheduler>();
    engine::Types::Add<EffectPoolManager>();
    engine::Types::Add<EffectPoolSettings>();
    engine::Types::Add<HeldFireLight>();
    engine::Types::Add<PooledDespawner>();
    engine::Types::Add<PooledSoundDespawner>();
});

}  // namespace game
