#pragma once

#include "effects/weapons/pool/pooled_despawner.h"
#include "engine/audio/audio_source.h"

namespace game {

/// Returns its object to the shared `EffectPool`: when the left mouse button is released if the
/// object's `AudioSource` loops, otherwise after `lifetime` seconds.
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
