#include "effects/spawners/patterns/falling_strikes.h"

#include "effects/spawners/patterns/places.h"
#include "engine/base/time.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

using engine::Quaternion;
using engine::Time;
using engine::Vector3;

void DiveMissile::Start() {
    TimedEffect::Start();
    startPosition_ = transform()->position();
    if (heightJitter != 0.0f) jitter_ = engine::Random::Range(heightJitter, 0.0f);
}

void DiveMissile::Update() {
    Climb();
    Turn();
    Dive();
}

void DiveMissile::Climb() {
    if (age() >= riseTime) return;
    const Vector3 top{startPosition_.x, riseHeight + jitter_, startPosition_.z};
    LerpTowards(*transform(), top, Time::deltaTime() * speed);
}

void DiveMissile::Turn() {
    if (age() < turnTime) TurnAwayFrom(*transform(), targetPoint, Time::deltaTime() * speed);
}

void DiveMissile::Dive() {
    if (diveTime == 0.0f || age() <= diveTime) return;
    const Vector3 position = transform()->position();
    if (!std::exchange(isDiving_, true)) {
        if (launchEffect) {
            Destroy(Instantiate(launchEffect, position, transform()->rotation()), 1.0f);
        }
        Destroy(gameObject(), lifetime);
    }
    const Vector3 higher = position + Vector3::up * (climbAwayHeight + targetPoint.y);
    LerpTowards(*transform(), climbAway ? higher : targetPoint, Time::deltaTime() * diveSpeed);
}

void MissileBarrage::Update() {
    if (!IsDue(interval) || released_ >= count) return;
    Restart();
    ++released_;
    if (!origin || !target || !missilePrefab) return;
    const Vector3 position = origin->position() + RandomVector(spread);
    const auto missile = Instantiate(missilePrefab, position, Quaternion::identity);
    if (auto dive = missile->GetComponent<DiveMissile>()) dive->targetPoint = target->position();
    missile->transform()->SetParent(transform());
    Destroy(missile, missileLifetime);
}

void MeteorFall::Awake() {
    homePosition_ = transform()->position();
    const float x = RandomSigned(skyRange.x);
    const Vector3 sky{x, skyRange.y, RandomSigned(skyRange.z)};
    transform()->SetPosition(sky);
    transform()->SetRotation(Quaternion::LookRotation(sky - homePosition_));
}

void MeteorFall::Update() {
    LerpTowards(*transform(), homePosition_, Time::deltaTime() * fallSpeed);
    if (age() <= lifetime) return;
    Destroy(gameObject());
    if (!impactPrefab) return;
    Destroy(Instantiate(impactPrefab, transform()->position(), Quaternion::identity),
            impactLifetime);
}

void DiveMissile::Describe(engine::Type<DiveMissile>& type) {
    type.Base<TimedEffect>();
    type.Field("targetPoint", &DiveMissile::targetPoint);
    type.Field("riseHeight", &DiveMissile::riseHeight);
    type.Field("heightJitter", &DiveMissile::heightJitter);
    type.Field("riseTime", &DiveMissile::riseTime);
    type.Field("turnTime", &DiveMissile::turnTime);
    type.Field("speed", &DiveMissile::speed);
    type.Field("diveTime", &DiveMissile::diveTime);
    type.Field("diveSpeed", &DiveMissile::diveSpeed);
    type.Field("lifetime", &DiveMissile::lifetime);
    type.Field("launchEffect", &DiveMissile::launchEffect);
    type.Field("climbAway", &DiveMissile::climbAway);
    type.Field("climbAwayHeight", &DiveMissile::climbAwayHeight);
    type.OnStart(&DiveMissile::Start);
    type.OnUpdate(&DiveMissile::Update);
}

void MissileBarrage::Describe(engine::Type<MissileBarrage>& type) {
    type.Base<RepeatingEffect>();
    type.Field("origin", &MissileBarrage::origin);
    type.Field("target", &MissileBarrage::target);
    type.Field("missilePrefab", &MissileBarrage::missilePrefab);
    type.Field("interval", &MissileBarrage::interval);
    type.Field("count", &MissileBarrage::count);
    type.Field("missileLifetime", &MissileBarrage::missileLifetime);
    type.Field("spread", &MissileBarrage::spread);
    type.OnUpdate(&MissileBarrage::Update);
}

void MeteorFall::Describe(engine::Type<MeteorFall>& type) {
    type.Base<TimedEffect>();
    type.Field("lifetime", &MeteorFall::lifetime);
    type.Field("impactLifetime", &MeteorFall::impactLifetime);
    type.Field("impactPrefab", &MeteorFall::impactPrefab);
    type.Field("fallSpeed", &MeteorFall::fallSpeed);
    type.Field("skyRange", &MeteorFall::skyRange);
    type.OnAwake(&MeteorFall::Awake);
    type.OnUpdate(&MeteorFall::Update);
}

}  // namespace game
