#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Leaves a mark where a particle of the system beside it lands: a particle of another system, flat
/// on the ground and turned by chance. That one has them face the world.
class ParticleDecalEmitter : public engine::Behaviour {
public:
    engine::Ref<engine::ParticleSystem> decalSystem;
    /// Steeper ground takes no mark. In degrees.
    float maxSlope = 45.0f;
    /// How high above the ground marks lie.
    float surfaceOffset = 0.03f;

    /// Looks at the hits only ten times a second, and leaves out those of particles that were still
    /// fast, and those too near to a mark.
    bool batched = false;
    float minSpacing = 0.1f;

    static void Describe(engine::Type<ParticleDecalEmitter>& type);

private:
    void OnEnable();
    void OnDisable();
    void OnParticleCollision(engine::GameObject& other);
    void ProcessQueued();
    /// `marks` are those that it must not come near to.
    void EmitDecals(const engine::GameObject& other, const std::vector<engine::Particle>& marks);

    engine::Ref<engine::ParticleSystem> ownSystem_;
    std::vector<engine::ParticleCollisionEvent> events_;
    /// What was ever hit since it was switched on.
    std::vector<engine::Ref<engine::GameObject>> collidedObjects_;
};

}  // namespace game
