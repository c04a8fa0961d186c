#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Repeatedly plays the first particle system on its object or below it. During each run, the
/// `pulse` property of the object's material follows a curve.
class ParticleCurveMaterialDriver : public engine::Behaviour {
public:
    /// The value of `pulse` over time. The curve's time from 0 to 1 takes `duration` seconds.
    engine::AnimationCurve curve;
    /// Seconds from the start to the end of the curve.
    float duration = 2.0f;
    /// Seconds from the end of the curve to the next start.
    float pause = 1.0f;

    static void Describe(engine::Type<ParticleCurveMaterialDriver>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::ParticleSystem> particles_;
    engine::Ref<engine::Renderer> renderer_;
    /// Seconds since the particle system was last started.
    float timer_ = 0.0f;
};

}  // namespace game
