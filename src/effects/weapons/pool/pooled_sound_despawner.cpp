#include "effects/weapons/pool/pooled_sound_despawner.h"

#include "engine/input/input.h"
#include "engine/object/describe.h"

namespace game {

void PooledSoundDespawner::Awake() { source_ = GetComponent<engine::AudioSource>(); }

void PooledSoundDespawner::LateUpdate() {
    // Check the button in `LateUpdate`: it may be released in the frame in which the sound starts,
    // but the first `Update` may come a frame later.
    if (engine::Input::GetMouseButtonUp(0) && IsStillNeeded()) Despawn();
}

void PooledSoundDespawner::Describe(engine::Type<PooledSoundDespawner>& type) {
    type.Base<PooledDespawner>();
    type.OnAwake(&PooledSoundDespawner::Awake);
    type.OnLateUpdate(&PooledSoundDespawner::LateUpdate);
}

}  // namespace game
