#pragma once

#include "effects/spawners/movers/motion.h"

namespace game {

/// Flies backwards for ever, by so many units a second.
class ConstantMover : public engine::Behaviour {
public:
    float speed = 0.0f;

    static void Describe(engine::Type<ConstantMover>& type);

private:
    void Update() { Fly(*transform(), speed); }
};

/// Drifts along some of its axes, and may come to rest.
class DriftMover : public TimedEffect {
public:
    /// Units a frame.
    float speed = 0.0f;
    /// After so many seconds it is at most 1, and loses 0.1 a second; 0: never.
    float fadeDelay = 0.0f;
    bool moveForward = false;
    bool moveRight = false;
    bool moveUp = false;

    static void Describe(engine::Type<DriftMover>& type);

private:
    void Update();
};

/// Comes up out of the ground, and settles a unit below where it started. It may do both at once.
class RiseAndSink : public engine::Behaviour {
public:
    /// Above its start.
    float height = 0.0f;
    /// In seconds; the last two count from the end of the first.
    float delay = 0.0f;
    float riseDuration = 0.0f;
    float sinkAfter = 0.0f;
    /// How much of the way up it makes in a second; down it is half of that.
    float speed = 0.0f;

    static void Describe(engine::Type<RiseAndSink>& type);

private:
    void Start() { startPosition_ = transform()->position(); }
    void Update();

    float timer_ = 0.0f;
    engine::Vector3 startPosition_;
};

/// Goes up or down to a height for so many seconds, then back to its start.
class TwoStageMover : public TimedEffect {
public:
    float duration = 0.0f;
    /// In the world.
    float height = 0.0f;
    /// How much of the way it makes in a second.
    float speed = 0.0f;

    static void Describe(engine::Type<TwoStageMover>& type);

private:
    void Start();
    void Update();

    engine::Vector3 startPosition_;
};

/// Flies round the place where it started.
class CircleMover : public engine::Behaviour {
public:
    float radius = 0.0f;
    /// In radians a second.
    float angularSpeed = 0.0f;

    static void Describe(engine::Type<CircleMover>& type);

private:
    void Start() { center_ = transform()->position(); }
    void Update();

    engine::Vector3 center_;
};

class UpSpinner : public engine::Behaviour {
public:
    float degreesPerSecond = 0.0f;

    static void Describe(engine::Type<UpSpinner>& type);

private:
    void Update();
};

/// Rushes past a camera that looks along the world's z axis, and comes again from far away with
/// another size and turn.
class DebrisStreamer : public engine::Behaviour {
public:
    static void Describe(engine::Type<DebrisStreamer>& type);

private:
    void Update();
};

}  // namespace game
