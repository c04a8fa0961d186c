#pragma once

#include <unordered_map>

#include "effects/lights/particles/lightning_bolt.h"
#include "engine/particles/particle_system.h"

namespace game {

/// Has each particle of the system beside it draw a `LightningBolt` behind it, which lives on for a
/// while when the particle has ended.
class ParticleLineTrails : public engine::Behaviour {
public:
    /// One that destroys itself when it is done.
    engine::Ref<engine::GameObject> linePrefab;

    static void Describe(engine::Type<ParticleLineTrails>& type);

private:
    void OnEnable();
    void OnDisable();
    void Update();
    /// Forgets the lines that are gone.
    void Prune();
    engine::Ref<LightningBolt> AddLine(const engine::Particle& particle);
    void MoveLine(LightningBolt& line, const engine::Particle& particle) const;

    engine::Ref<engine::ParticleSystem> system_;
    /// By the seed of the particle.
    std::unordered_map<uint32_t, engine::Ref<LightningBolt>> lines_;
};

}  // namespace game
