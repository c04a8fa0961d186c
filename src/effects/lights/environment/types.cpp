#include "engine/content/types.h"

#include "effects/lights/environment/demo_keyboard_controller.h"
#include "effects/lights/environment/effect_lighting_globals.h"
#include "effects/lights/environment/environment_presets.h"
#include "effects/lights/environment/reflection_probe_refresher.h"

namespace game {

static const engine::TypeList environments([] {
    engine::Types::Add<DemoKeyboardController>();
    engine::Types::Add<EffectLightingGlobals>();
    engine::Types::Add<EnvironmentPresets>();
    engine::Types::Add<ReflectionProbeRefresher>();
});

}  // namespace game
