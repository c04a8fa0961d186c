#pragma once

#include "engine/particles/particle_system.h"

namespace game {

/// When a particle of its object's system hits another object, plays the impact sound of
/// `WeaponType::Hail`, and pushes the other object if that has a `Rigidbody`.
class ParticleCollisionPush : public engine::Behaviour {
public:
    static void Describe(engine::Type<ParticleCollisionPush>& type);

private:
    void OnParticleCollision(engine::GameObject& other);

    /// Buffer for the collisions of one callback. It is a member only to reuse its memory.
    std::vector<engine::ParticleCollisionEvent> collisionEvents_;
};

}  // namespace game
