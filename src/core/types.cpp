#include "engine/content/types.h"

#include "core/audio_manager.h"
#include "core/balance_config.h"
#include "core/sound_bank.h"
#include "core/visual_config.h"

namespace game {

static const engine::TypeList core([] {
    engine::Types::Add<AudioManager>();
    engine::Types::Add<AudioMixerHolder>();
    engine::Types::Add<BalanceConfig>();
    engine::Types::Add<SoundBank>();
    engine::Types::Add<VisualConfig>();
});

}  // namespace game
