#pragma once

#include "core/singleton.h"
#include "engine/audio/audio_clip.h"

namespace game {

/// The sounds that many screens play, which content chooses once for all. Each name of
/// `sound_bank.inc` has a getter, `SoundBank::get_DecideSfx()`; null is silence.
class SoundBank : public PersistentSingleton<SoundBank> {
public:
#define SOUND(name)                      \
    engine::Ref<engine::AudioClip> name; \
    static engine::Ref<engine::AudioClip> get_##name() { return Instance()->name; }
#include "audio/sound_bank.inc"

    /// What a unit sounds like while it winds up; null for most.
    static engine::Ref<engine::AudioClip> GetClipForType(int windUp);

    static void Describe(engine::Type<SoundBank>& type);
};

}  // namespace game
