#include "core/tweens.h"

#include "core/core_utilities.h"
#include "core/engine_utilities.h"
#include "engine/object/transform.h"

namespace game {

using engine::Vector2Int;
using engine::Vector3;

void Vector3Tween::Start(const Vector3& from, const Vector3& to, float seconds) {
    timer_.Start(seconds);
    from_ = from;
    to_ = to;
}

void Vector3Tween::StartInt(const Vector2Int& from, const Vector2Int& to, float seconds) {
    Start(EngineUtilities::ToVector3(from, 0.0f), EngineUtilities::ToVector3(to, 0.0f), seconds);
}

void Vector3Tween::SetTarget(const Vector3& point) {
    timer_.Reset();
    current_ = from_ = to_ = point;
}

void Vector3Tween::SetIntPosition(const Vector2Int& point) {
    SetTarget(EngineUtilities::ToVector3(point, 0.0f));
}

void Vector3Tween::Update(float seconds) {
    timer_.Tick(seconds);
    if (timer_.IsDone()) {
        current_ = to_;
        return;
    }
    const float time = timer_.Progress();
    current_ = Vector3::Lerp(from_, to_, curve ? curve->Evaluate(time) : time);
}

void LocalPositionTween::Bind(const engine::Ref<engine::Transform>& target) {
    target_ = target;
    basePosition_ = target->localPosition();
    timer_->Reset();
}

void LocalPositionTween::Start(float seconds, float interval, const Vector3& amplitude) {
    timer_ = std::make_unique<CountdownTimer>();
    Restart(seconds, interval, amplitude);
}

void LocalPositionTween::Restart(float seconds, float interval, const Vector3& amplitude) {
    timer_->Start(seconds);
    timer_->interval = interval;
    amplitude_ = amplitude;
    offset_ = Vector3::zero;
}

void LocalPositionTween::StartEndless(float interval, const Vector3& amplitude) {
    timer_ = std::make_unique<CountUpTimer>();
    Restart(0.0f, interval, amplitude);
}

void LocalPositionTween::Rest() {
    timer_->Reset();
    target_->SetLocalPosition(basePosition_);
}

void LocalPositionTween::Update(float seconds) {
    timer_->Tick(seconds);
    if (timer_->intervalTick) {
        const Vector3 reach = amplitude_ * (1.0f - timer_->Progress());
        offset_ = CoreUtilities::RandomVector3(-reach, reach);
        target_->SetLocalPosition(basePosition_ + offset_);
    }
    if (timer_->justFinished) target_->SetLocalPosition(basePosition_);
}

void SpeedMover::Update(float seconds) {
    moving = arrived = false;
    if (position == target) return;
    const float step = seconds * speed;
    if (step >= Vector3::Distance(position, target)) {
        position = target;
        arrived = true;
    } else {
        position += (target - position).normalized() * step;
        moving = true;
    }
}

}  // namespace game
