#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Plays particles again and again, and has the `pulse` of its object's material follow a curve
/// each time.
class ParticleCurveMaterialDriver : public engine::Behaviour {
public:
    /// Over a time of 0 to 1.
    engine::AnimationCurve curve;
    /// How long a run lasts, and how long its end stays, in seconds.
    float duration = 2.0f;
    float pause = 1.0f;

    static void Describe(engine::Type<ParticleCurveMaterialDriver>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::ParticleSystem> particles_;
    engine::Ref<engine::Renderer> renderer_;
    /// Since the run began.
    float timer_ = 0.0f;
};

}  // namespace game
