#include "effects/weapons/pool/pooled_sound_despawner.h"

#include "engine/input/input.h"
#include "engine/object/describe.h"

namespace game {

void PooledSoundDespawner::Awake() { source_ = GetComponent<engine::AudioSource>(); }

void PooledSoundDespawner::Update() {
    if (engine::Input::GetMouseButtonUp(0) && IsStillNeeded()) Despawn();
}

void PooledSoundDespawner::Describe(engine::Type<PooledSoundDespawner>& type) {
    type.Base<PooledDespawner>();
    type.OnAwake(&PooledSoundDespawner::Awake);
    type.OnUpdate(&PooledSoundDespawner::Update);
}

}  // namespace game
