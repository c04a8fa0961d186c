#include "engine/content/types.h"

#include "effects/lights/particles/lightning_bolt.h"
#include "effects/lights/particles/mobile_effect_reducer.h"
#include "effects/lights/particles/particle_attractor.h"
#include "effects/lights/particles/particle_curve_material_driver.h"
#include "effects/lights/particles/particle_decal_emitter.h"
#include "effects/lights/particles/particle_line_trails.h"
#include "effects/lights/particles/particle_world_alignment.h"

namespace game {

static const engine::TypeList particles([] {
    engine::Types::Add<LightningBolt>();
    engine::Types::Add<MobileEffectReducer>();
    engine::Types::Add<ParticleAttractor>();
    engine::Types::Add<ParticleCurveMaterialDriver>();
    engine::Types::Add<ParticleDecalEmitter>();
    engine::Types::Add<ParticleLineTrails>();
    engine::Types::Add<ParticleWorldAlignment>();
});

}  // namespace game
