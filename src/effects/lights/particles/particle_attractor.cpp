#include "effects/lights/particles/particle_attractor.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Vector3;

void ParticleAttractor::Update() {
    if (!target) return;
    particles_ = system_->particles();
    const Vector3 goal = system_->spaceToWorld().Inverse().MultiplyPoint3x4(target->position());
    const Vector3 movement = goal - lastTarget_;
    lastTarget_ = goal;
    const float step = engine::Time::deltaTime() * strength;
    for (engine::Particle& particle : particles_) {
        particle.velocity +=
            followMotion ? movement * step : (goal - particle.position).normalized() * step;
    }
    system_->SetParticles(particles_, static_cast<int>(particles_.size()));
}

void ParticleAttractor::Describe(engine::Type<ParticleAttractor>& type) {
    type.Base<Behaviour>();
    type.Needs<engine::ParticleSystem>();
    type.Field("target", &ParticleAttractor::target);
    type.Field("strength", &ParticleAttractor::strength);
    type.Field("followMotion", &ParticleAttractor::followMotion);
    type.OnStart(&ParticleAttractor::Start);
    type.OnUpdate(&ParticleAttractor::Update);
}

}  // namespace game
