#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Pulls the particles of its object's particle system towards a target.
class ParticleAttractor : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// Acceleration in units per second squared. If `followMotion` is set: a factor for the
    /// target's movement since the last frame, which gives the acceleration.
    float strength = 1.0f;
    /// Whether to accelerate particles in the direction in which the target moves, instead of
    /// towards the target. The acceleration grows with the target's speed.
    bool followMotion = false;

    static void Describe(engine::Type<ParticleAttractor>& type);

private:
    void Start() { system_ = GetComponent<engine::ParticleSystem>(); }
    void Update();

    engine::Ref<engine::ParticleSystem> system_;
    /// Buffer that `Update` fills in each frame. It is a member only to reuse its memory.
    std::vector<engine::Particle> particles_;
    /// The target's position in the last frame, in the particle system's simulation space; the
    /// origin before the first frame.
    engine::Vector3 lastTarget_;
};

}  // namespace game
