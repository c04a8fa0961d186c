#include "engine/content/types.h"

#include "effects/weapons/animators/demo_effect_driver.h"
#include "effects/weapons/animators/flash_fader.h"
#include "effects/weapons/animators/glow_scale_fader.h"
#include "effects/weapons/animators/particle_collision_push.h"
#include "effects/weapons/animators/random_rotator.h"
#include "effects/weapons/animators/random_spawn_transform.h"
#include "effects/weapons/animators/sine_particle_toggle.h"
#include "effects/weapons/animators/spawn_announcer.h"
#include "effects/weapons/animators/spin_pulse.h"

namespace game {

static const engine::TypeList animators([] {
    engine::Types::Add<DemoEffectDriver>();
    engine::Types::Add<FlashFader>();
    engine::Types::Add<GlowScaleFader>();
    engine::Types::Add<ParticleCollisionPush>();
    engine::Types::Add<RandomRotator>();
    engine::Types::Add<RandomSpawnTransform>();
    engine::Types::Add<SineParticleToggle>();
    engine::Types::Add<SpawnAnnouncer>();
    engine::Types::Add<SpinPulse>();
});

}  // namespace game
