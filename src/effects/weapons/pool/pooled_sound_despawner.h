#pragma once

#include "effects/weapons/pool/pooled_despawner.h"
#include "engine/audio/audio_source.h"

namespace game {

/// The same for a sound, but one that loops stays until the fire button goes up.
class PooledSoundDespawner : public PooledDespawner {
public:
    static void Describe(engine::Type<PooledSoundDespawner>& type);

private:
    void Awake();
    void Update();
    bool IsStillNeeded() const override { return source_ && source_->loop; }

    engine::Ref<engine::AudioSource> source_;
};

}  // namespace game
