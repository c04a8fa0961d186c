#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Pulls the particles of the system beside it towards an object.
class ParticleAttractor : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// What it adds to their velocity in a second, in units a second.
    float strength = 1.0f;
    /// Pushes them along with the target instead, the more the faster that moves.
    bool followMotion = false;

    static void Describe(engine::Type<ParticleAttractor>& type);

private:
    void Start() { system_ = GetComponent<engine::ParticleSystem>(); }
    void Update();

    engine::Ref<engine::ParticleSystem> system_;
    /// Kept for its memory.
    std::vector<engine::Particle> particles_;
    /// Where the target was, as the particles see it.
    engine::Vector3 lastTarget_;
};

}  // namespace game
