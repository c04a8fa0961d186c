#include "effects/spawners/movers/motion.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Quaternion;
using engine::Time;
using engine::Transform;
using engine::Vector3;

void LerpTowards(Transform& moved, const Vector3& point, float share) {
    moved.SetPosition(Vector3::Lerp(moved.position(), point, share));
}

void TurnAwayFrom(Transform& turned, const Vector3& point, float share) {
    const Quaternion away = Quaternion::LookRotation(turned.position() - point);
    turned.SetRotation(Quaternion::Slerp(turned.rotation(), away, share));
}

void Fly(Transform& moved, float speed) {
    moved.Translate(Vector3::back * (Time::deltaTime() * speed));
}

void TimedEffect::Start() { startTime_ = Time::time(); }

float TimedEffect::age() const { return Time::time() - startTime_; }

bool RepeatingEffect::Tick(float interval) {
    timer_ += Time::deltaTime();
    return timer_ > interval;
}

void RepeatingEffect::Restart() {
    timer_ = 0.0f;
    restartAge_ = age();
}

void TimedEffect::Describe(engine::Type<TimedEffect>& type) {
    type.Base<Behaviour>();
    type.OnStart(&TimedEffect::Start);
}

}  // namespace game
