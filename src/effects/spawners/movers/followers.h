#pragma once

#include <string>

#include "effects/spawners/movers/motion.h"

namespace game {

/// Glides to a target for a while, ever slower, with its back to it.
class HomingEffect : public TimedEffect {
public:
    /// In seconds.
    float delay = 0.0f;
    float duration = 0.0f;
    /// How much of the way, and of the turn, it makes in a second.
    float moveSpeed = 0.0f;
    float turnSpeed = 0.0f;

    static void Describe(engine::Type<HomingEffect>& type);

protected:
    /// Within a unit of the target it turns no more.
    void Approach(const engine::Transform& target);
};

/// Begins after the delay, and then has the whole duration.
class HomingMover : public HomingEffect {
public:
    /// Spawners give theirs to what they spawn.
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<HomingMover>& type);

private:
    void Update();
};

/// Looks for its target when it starts. The duration counts from then on, delay included.
class TaggedHomingMover : public HomingEffect {
public:
    std::string targetTag;

    static void Describe(engine::Type<TaggedHomingMover>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::GameObject> target_;
};

/// Follows a target, the faster the farther it is.
class LerpFollower : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// How much of the way it makes in a second.
    float speed = 0.0f;

    static void Describe(engine::Type<LerpFollower>& type);

private:
    void Update();
};

/// Is destroyed so many seconds after its start.
class ExpiringFollower : public LerpFollower {
public:
    float lifetime = 0.0f;

    static void Describe(engine::Type<ExpiringFollower>& type);

private:
    void Start() { Destroy(gameObject(), lifetime); }
};

class LookAtTarget : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<LookAtTarget>& type);

private:
    void Update();
};

}  // namespace game
