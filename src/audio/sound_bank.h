#pragma once

#include "core/singleton.h"
#include "engine/audio/audio_clip.h"

namespace game {

/// Sounds that many parts of the game share. They are set in content. Each name in `sound_bank.inc`
/// has a getter, such as `SoundBank::get_DecideSfx()`; null is silence.
class SoundBank : public PersistentSingleton<SoundBank> {
public:
#define SOUND(name)                      \
    engine::Ref<engine::AudioClip> name; \
    static engine::Ref<engine::AudioClip> get_##name() { return Instance()->name; }
#include "audio/sound_bank.inc"

    /// Returns the sound that loops while a unit prepares an attack: for `windUp` 10 (light) and 20
    /// (heavy). Returns null for all other values.
    static engine::Ref<engine::AudioClip> GetClipForType(int windUp);

    static void Describe(engine::Type<SoundBank>& type);
};

}  // namespace game
