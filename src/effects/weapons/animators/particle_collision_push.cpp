#include "effects/weapons/animators/particle_collision_push.h"

#include "effects/weapons/guns/weapon_sound_bank.h"
#include "engine/object/describe.h"
#include "engine/physics/rigidbody.h"

namespace game {

void ParticleCollisionPush::OnParticleCollision(engine::GameObject& other) {
    GetComponent<engine::ParticleSystem>()->GetCollisionEvents(other, collisionEvents_);
    const auto body = other.GetComponent<engine::Rigidbody>();
    for (const auto& event : collisionEvents_) {
        WeaponSoundBank::Instance()->PlayImpact(WeaponType::Hail, event.intersection);
        if (body) body->AddForceAtPosition(event.velocity.normalized() * 50, event.intersection);
    }
}

void ParticleCollisionPush::Describe(engine::Type<ParticleCollisionPush>& type) {
    type.Base<Behaviour>();
    type.On<engine::ParticleCollisionCallback>(&ParticleCollisionPush::OnParticleCollision);
}

}  // namespace game
