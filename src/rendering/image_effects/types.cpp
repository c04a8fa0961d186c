#include "engine/content/types.h"

#include "rendering/image_effects/image_effect.h"
#include "rendering/image_effects/pipeline_asset_switch.h"
#include "rendering/image_effects/screen_effect.h"
#include "rendering/image_effects/volume_parameter_flicker.h"

namespace game {

static const engine::TypeList imageEffects([] {
    ImageEffect::AddTypes();
    engine::Types::Add<PipelineAssetSwitch>();
    engine::Types::Add<ScreenEffectFeature>();
    engine::Types::Add<ScreenEffectVolume>();
    engine::Types::Add<VolumeParameterFlicker>();
});

}  // namespace game
