#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Goes a share of the way to the point: nothing at 0, all of it from 1 on.
void LerpTowards(engine::Transform& moved, const engine::Vector3& point, float share);
/// Turns a share of the way until its back is to the point.
void TurnAwayFrom(engine::Transform& turned, const engine::Vector3& point, float share);
/// Moves as effects fly, backwards, by so many units a second.
void Fly(engine::Transform& moved, float speed);

/// An effect that goes by the time since its start.
class TimedEffect : public engine::Behaviour {
public:
    static void Describe(engine::Type<TimedEffect>& type);

protected:
    /// Whoever has a start of its own calls this one too.
    void Start();
    /// In seconds of game time, also while it was switched off.
    float age() const;

private:
    double startTime_ = 0.0;
};

/// One that may do something again and again.
class RepeatingEffect : public TimedEffect {
public:
    static void Describe(engine::Type<RepeatingEffect>& type) { type.Base<TimedEffect>(); }

protected:
    // Both tell whether more than so many seconds have passed since the last `Restart`.

    /// Counts this frame, and so leaves out those in which it was switched off.
    bool Tick(float interval);
    bool IsDue(float interval) const { return age() > restartAge_ + interval; }
    void Restart();

    /// What `Tick` has counted.
    float timer_ = 0.0f;

private:
    float restartAge_ = 0.0f;
};

}  // namespace game
