#include "audio/sound_bank.h"

#include "engine/object/describe.h"

namespace game {

void SoundBank::Describe(engine::Type<SoundBank>& type) {
    type.Base<PersistentSingleton<SoundBank>>();
#define SOUND(name) type.Field(#name, &SoundBank::name)
#include "audio/sound_bank.inc"
}

engine::Ref<engine::AudioClip> SoundBank::GetClipForType(int windUp) {
    switch (windUp) {
        case 10: return get_LightWindUpSfx();
        case 20: return get_HeavyWindUpSfx();
        default: return nullptr;
    }
}

}  // namespace game
