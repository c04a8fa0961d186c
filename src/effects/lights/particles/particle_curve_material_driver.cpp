#include "effects/lights/particles/particle_curve_material_driver.h"

#include "effects/lights/names.h"
#include "engine/base/time.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

void ParticleCurveMaterialDriver::Start() {
    renderer_ = GetComponent<engine::Renderer>();
    particles_ = GetComponentInChildren<engine::ParticleSystem>();
    particles_->main.duration = duration;
    particles_->Play();
}

void ParticleCurveMaterialDriver::Update() {
    if (timer_ < pause + duration) {
        timer_ += engine::Time::deltaTime();
    } else {
        particles_->Play();
        timer_ = 0.0f;
    }
    const float share = engine::Mathf::InverseLerp(0.0f, duration, timer_);
    renderer_->material()->SetFloat(EffectProperties::Pulse, curve.Evaluate(share));
}

void ParticleCurveMaterialDriver::Describe(engine::Type<ParticleCurveMaterialDriver>& type) {
    type.Base<Behaviour>();
    type.Field("curve", &ParticleCurveMaterialDriver::curve);
    type.Field("duration", &ParticleCurveMaterialDriver::duration);
    type.Field("pause", &ParticleCurveMaterialDriver::pause);
    type.OnStart(&ParticleCurveMaterialDriver::Start);
    type.OnUpdate(&ParticleCurveMaterialDriver::Update);
}

}  // namespace game
