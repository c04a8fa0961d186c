#include "engine/content/types.h"

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"

namespace engine {

static const TypeList audio([] {
    Types::Add<AudioListener>();
    Types::Add<AudioMixer>();
    Types::Add<AudioSource>();
    Types::Add<AudioClip>("sounds", ".ogg", AudioClip::Load);
});

}  // namespace engine
