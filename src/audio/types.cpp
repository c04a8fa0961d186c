#include "engine/content/types.h"

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"

namespace game {

static const engine::TypeList audio([] {
    engine::Types::Add<AudioManager>();
    engine::Types::Add<AudioMixerHolder>();
    engine::Types::Add<SoundBank>();
});

}  // namespace game
