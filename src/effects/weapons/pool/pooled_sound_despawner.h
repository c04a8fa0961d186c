#pragma once

#include "effects/weapons/pool/pooled_despawner.h"
#include "engine/audio/audio_source.h"

namespace game {

/// Returns its object, which plays a sound, to the shared `EffectPool`: a looping sound when the
/// left mouse button is released, any other sound after `lifetime` seconds.
class PooledSoundDespawner : public PooledDespawner {
public:
    static void Describe(engine::Type<PooledSoundDespawner>& type);

private:
    void Awake();
    void LateUpdate();
    bool IsStillNeeded() const override { return source_ && source_->loop; }

    engine::Ref<engine::AudioSource> source_;
};

}  // namespace game
