#include "effects/weapons/shots/projectile.h"

#include "effects/weapons/pool/effect_pool_manager.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Vector3;

void Projectile::Awake() { particles_ = GetComponentsInChildren<engine::ParticleSystem>(); }

void Projectile::OnSpawned() {
    hasEnded_ = impactDone_ = false;
    elapsed_ = 0.0f;
}

void Projectile::Update() {
    if (!hasEnded_) {
        Steer();
        const Vector3 step = transform()->forward() * (speed * engine::Time::deltaTime());
        if (FindsTarget(step)) {
            End(true);
        } else if (elapsed_ >= lifetime) {
            Expire();
        }
        transform()->SetPosition(transform()->position() + step);
    } else {
        if (!std::exchange(impactDone_, true)) LeaveImpact();
        if (!delayDespawn || elapsed_ >= despawnDelay) Despawn();
    }
    elapsed_ += engine::Time::deltaTime();
}

void Projectile::End(bool leavesImpact) {
    hasEnded_ = true;
    impactDone_ = !leavesImpact;
    if (!delayDespawn) return;
    elapsed_ = 0.0f;
    StopParticles();
}

void Projectile::StopParticles() {
    if (keepParticles.empty()) return;
    for (const auto& system : particles_) {
        if (!system) continue;
        system->Stop(false);
        const bool isKept =
            std::find(keepParticles.begin(), keepParticles.end(), system) != keepParticles.end();
        if (!isKept) system->Clear(false);
    }
}

std::optional<engine::RaycastHit> Projectile::LookAhead(const Vector3& step) const {
    return engine::Physics::Raycast({transform()->position(), transform()->forward()},
                                    step.magnitude() * rayFactor, hitLayers);
}

void Projectile::Despawn() { EffectPoolManager::SharedPool().Despawn(gameObject()); }

void Projectile::Describe(engine::Type<Projectile>& type) {
    type.Base<Behaviour>();
    type.Field("speed", &Projectile::speed);
    type.Field("lifetime", &Projectile::lifetime);
    type.Field("hitLayers", &Projectile::hitLayers);
    type.Field("rayFactor", &Projectile::rayFactor);
    type.Field("delayDespawn", &Projectile::delayDespawn);
    type.Field("despawnDelay", &Projectile::despawnDelay);
    type.Field("keepParticles", &Projectile::keepParticles);
    type.OnAwake(&Projectile::Awake);
    type.OnUpdate(&Projectile::Update);
    type.Method(spawnedMessage, &Projectile::OnSpawned);
}

}  // namespace game
