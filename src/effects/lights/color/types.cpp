#include "engine/content/types.h"

#include "effects/lights/color/effect_anchor_spawner.h"
#include "effects/lights/color/effect_fade_controller.h"
#include "effects/lights/color/effect_showcase_panel.h"
#include "effects/lights/color/gradient_ramp_texture.h"
#include "effects/lights/color/hue_tint.h"
#include "effects/lights/color/light_curve.h"
#include "effects/lights/color/overlay_material.h"

namespace game {

static const engine::TypeList colours([] {
    engine::Types::Add<EffectAnchorSpawner>();
    engine::Types::Add<EffectFadeController>();
    engine::Types::Add<EffectShowcasePanel>();
    engine::Types::Add<GradientRampAsset>();
    engine::Types::Add<GradientRampTexture>();
    engine::Types::Add<HueTint>();
    engine::Types::Add<LightCurve>();
    engine::Types::Add<OverlayMaterial>();
});

}  // namespace game
