#include "engine/content/types.h"

#include "engine/particles/particle_system.h"
#include "engine/particles/particle_system_renderer.h"

namespace engine {

static const TypeList particles([] {
    Types::Add<ParticleSystem>();
    Types::Add<ParticleSystemRenderer>();
});

}  // namespace engine
