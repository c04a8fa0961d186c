#include "effects/spawners/movers/followers.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Time;
using engine::Transform;
using engine::Vector3;

void HomingEffect::Approach(const Transform& target) {
    Transform& self = *transform();
    LerpTowards(self, target.position(), Time::deltaTime() * moveSpeed);
    if (Vector3::Distance(self.position(), target.position()) > 1.0f) {
        TurnAwayFrom(self, target.position(), Time::deltaTime() * turnSpeed);
    }
}

void HomingMover::Update() {
    if (target && age() > delay && age() < delay + duration) Approach(*target);
}

void TaggedHomingMover::Start() {
    HomingEffect::Start();
    target_ = engine::GameObject::FindWithTag(targetTag);
}

void TaggedHomingMover::Update() {
    if (target_ && age() > delay && age() < duration) Approach(*target_->transform());
}

void LerpFollower::Update() {
    if (target) LerpTowards(*transform(), target->position(), Time::deltaTime() * speed);
}

void LookAtTarget::Update() {
    if (target) transform()->LookAt(*target);
}

void HomingEffect::Describe(engine::Type<HomingEffect>& type) {
    type.Base<TimedEffect>();
    type.Field("delay", &HomingEffect::delay);
    type.Field("duration", &HomingEffect::duration);
    type.Field("moveSpeed", &HomingEffect::moveSpeed);
    type.Field("turnSpeed", &HomingEffect::turnSpeed);
}

void HomingMover::Describe(engine::Type<HomingMover>& type) {
    type.Base<HomingEffect>();
    type.Field("target", &HomingMover::target);
    type.OnUpdate(&HomingMover::Update);
}

void TaggedHomingMover::Describe(engine::Type<TaggedHomingMover>& type) {
    type.Base<HomingEffect>();
    type.Field("targetTag", &TaggedHomingMover::targetTag);
    type.OnStart(&TaggedHomingMover::Start);
    type.OnUpdate(&TaggedHomingMover::Update);
}

void LerpFollower::Describe(engine::Type<LerpFollower>& type) {
    type.Base<Behaviour>();
    type.Field("target", &LerpFollower::target);
    type.Field("speed", &LerpFollower::speed);
    type.OnUpdate(&LerpFollower::Update);
}

void ExpiringFollower::Describe(engine::Type<ExpiringFollower>& type) {
    type.Base<LerpFollower>();
    type.Field("lifetime", &ExpiringFollower::lifetime);
    type.OnStart(&ExpiringFollower::Start);
}

void LookAtTarget::Describe(engine::Type<LookAtTarget>& type) {
    type.Base<Behaviour>();
    type.Field("target", &LookAtTarget::target);
    type.OnUpdate(&LookAtTarget::Update);
}

}  // namespace game
