#pragma once

#include <memory>
#include <optional>

#include "core/countdown_timer.h"
#include "engine/math/curve.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

/// Takes a point from one place to another in a given time.
class Vector3Tween {
public:
    void Start(const engine::Vector3& from, const engine::Vector3& to, float seconds);
    void StartInt(const engine::Vector2Int& from, const engine::Vector2Int& to, float seconds);
    /// Jumps there.
    void SetTarget(const engine::Vector3& point);
    void SetIntPosition(const engine::Vector2Int& point);
    void Update(float seconds);

    const engine::Vector3& Current() const { return current_; }
    bool IsRunning() const { return timer_.IsRunning(); }
    bool JustFinished() const { return timer_.justFinished; }

    /// The share of the way by the share of the time; none is an even speed.
    std::optional<engine::AnimationCurve> curve;

private:
    engine::Vector3 current_;
    engine::Vector3 from_;
    engine::Vector3 to_;
    CountdownTimer timer_;
};

/// Shakes a transform about its place, ever less until the time is over.
class LocalPositionTween {
public:
    /// Remembers where the transform stands; the starts don't look again.
    void Bind(const engine::Ref<engine::Transform>& target);

    /// Every `interval` seconds it jumps to another place, at most `amplitude` away.
    void Start(float seconds, float interval, const engine::Vector3& amplitude);
    void Restart(float seconds, float interval, const engine::Vector3& amplitude);
    /// With full force until `Stop`.
    void StartEndless(float interval, const engine::Vector3& amplitude);
    void Stop() { timer_->Stop(); }
    /// Stops, and the transform is back in its place at once.
    void Rest();
    void Update(float seconds);

    const engine::Vector3& Offset() const { return offset_; }

private:
    engine::Vector3 basePosition_;
    engine::Ref<engine::Transform> target_;
    engine::Vector3 offset_;
    engine::Vector3 amplitude_;
    std::unique_ptr<CountdownTimer> timer_ = std::make_unique<CountdownTimer>();
};

/// Takes a point to its target at an even speed.
class SpeedMover {
public:
    /// Jumps there.
    void Place(const engine::Vector3& point) { position = target = point; }
    void Update(float seconds);

    engine::Vector3 position;
    engine::Vector3 target;
    /// Units a second.
    float speed = 0.0f;

    /// Both tell of the latest update alone: it is on its way, it has just come there.
    bool moving = false;
    bool arrived = false;
};

}  // namespace game
