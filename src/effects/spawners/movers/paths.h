#pragma once

#include "effects/spawners/movers/motion.h"

namespace game {

/// Moves its object backwards without end, at `speed` units per second.
class ConstantMover : public engine::Behaviour {
public:
    float speed = 0.0f;

    static void Describe(engine::Type<ConstantMover>& type);

private:
    void Update() { Fly(*transform(), speed); }
};

/// Moves its object forward, right or up, or in several of these directions at once. The directions
/// are wrong for rotated objects, since the rotation is applied twice.
class DriftMover : public TimedEffect {
public:
    /// Speed in units per frame, not per second.
    float speed = 0.0f;
    /// Seconds until the object slows down; 0 for never. To slow down, `speed` is limited to 1, and
    /// then decreases by 0.1 per second until the object stops.
    float fadeDelay = 0.0f;
    bool moveForward = false;
    bool moveRight = false;
    bool moveUp = false;

    static void Describe(engine::Type<DriftMover>& type);

private:
    void Update();
};

/// Moves its object up from its start position, and then down to one unit below the start position.
/// If the times of the two movements overlap, both act at once.
class RiseAndSink : public engine::Behaviour {
public:
    /// Height above the start position towards which the object rises, in units.
    float height = 0.0f;
    /// Seconds until the object begins to rise.
    float delay = 0.0f;
    /// Seconds from the end of `delay` until the object stops rising.
    float riseDuration = 0.0f;
    /// Seconds from the end of `delay` until the object begins to sink.
    float sinkAfter = 0.0f;
    /// Fraction of the remaining distance that the object rises per second. It sinks half as fast.
    float speed = 0.0f;

    static void Describe(engine::Type<RiseAndSink>& type);

private:
    void Start() { startPosition_ = transform()->position(); }
    void Update();

    float timer_ = 0.0f;
    engine::Vector3 startPosition_;
};

/// Moves its object vertically towards `height`, and after `duration` seconds back to its start
/// position.
class TwoStageMover : public TimedEffect {
public:
    float duration = 0.0f;
    /// Height to move to, in world space.
    float height = 0.0f;
    /// Fraction of the remaining distance that the object moves per second.
    float speed = 0.0f;

    static void Describe(engine::Type<TwoStageMover>& type);

private:
    void Start();
    void Update();

    engine::Vector3 startPosition_;
};

/// Moves its object in a horizontal circle around its start position.
class CircleMover : public engine::Behaviour {
public:
    float radius = 0.0f;
    /// Radians per second.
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

/// Moves its object, a piece of debris, past a camera that looks along the world's z axis. Once the
/// debris is far behind the camera, it starts again far ahead with a random size and rotation.
class DebrisStreamer : public engine::Behaviour {
public:
    static void Describe(engine::Type<DebrisStreamer>& type);

private:
    void Update();
};

}  // namespace game
