#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// Has each particle of the system beside it push the body that it hits, with the sound of Hail.
class ParticleCollisionPush : public engine::Behaviour {
public:
    static void Describe(engine::Type<ParticleCollisionPush>& type);

private:
    void OnParticleCollision(engine::GameObject& other);

    /// Kept for its memory.
    std::vector<engine::ParticleCollisionEvent> collisionEvents_;
};

}  // namespace game
