#include "engine/content/types.h"

#include "effects/lights/colour/effect_anchor_spawner.h"
#include "effects/lights/colour/effect_fade_controller.h"
#include "effects/lights/colour/effect_showcase_panel.h"
#include "effects/lights/colour/gradient_ramp_texture.h"
#include "effects/lights/colour/hue_tint.h"
#include "effects/lights/colour/light_curve.h"
#include "effects/lights/colour/overlay_material.h"

namespace game {

static const engine::TypeList colours([] {
    engine::Types::Add<EffectAnchorSpawner>();
    engine::Types::Add<EffectFadeController>();
    engine::Types::Add<EffectShowcasePanel>();
    engine::Types::Add<GradientRampTexture>();
    engine::Types::Add<HueTint>();
    engine::Types::Add<LightCurve>();
    engine::Types::Add<OverlayMaterial>();
});

}  // namespace game
