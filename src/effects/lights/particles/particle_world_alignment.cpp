#include "effects/lights/particles/particle_world_alignment.h"

#include "engine/particles/particle_system_renderer.h"

namespace game {

void ParticleWorldAlignment::Start() {
    GetComponent<engine::ParticleSystemRenderer>()->alignment =
        engine::ParticleSystemRenderSpace::World;
}

void ParticleWorldAlignment::Describe(engine::Type<ParticleWorldAlignment>& type) {
    type.Base<Behaviour>();
    type.Needs<engine::ParticleSystemRenderer>();
    type.OnStart(&ParticleWorldAlignment::Start);
}

}  // namespace game
