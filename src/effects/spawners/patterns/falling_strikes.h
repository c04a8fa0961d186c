#pragma once

#include "effects/spawners/movers/motion.h"

namespace game {

/// Climbs, turns its back to its target, and dives onto it. Each part has its own time from the
/// start on; they may overlap.
class DiveMissile : public TimedEffect {
public:
    /// In the world. A `MissileBarrage` sets it.
    engine::Vector3 targetPoint;

    /// In the world, and how much higher or, below 0, lower it may be.
    float riseHeight = 0.0f;
    float heightJitter = 0.0f;
    float riseTime = 0.0f;
    /// 0: it doesn't turn.
    float turnTime = 0.0f;
    /// How much of the way up, and of the turn, it makes in a second.
    float speed = 0.0f;

    /// When it begins to dive; 0: never. It ends `lifetime` later.
    float diveTime = 0.0f;
    float diveSpeed = 0.0f;
    float lifetime = 1.0f;
    /// Appears where the dive begins.
    engine::Ref<engine::GameObject> launchEffect;
    /// Climbs on in place of diving, by this and the target's height.
    bool climbAway = false;
    float climbAwayHeight = 0.0f;

    static void Describe(engine::Type<DiveMissile>& type);

private:
    void Start();
    void Update();
    void Climb();
    void Turn();
    void Dive();

    float jitter_ = 0.0f;
    engine::Vector3 startPosition_;
    bool isDiving_ = false;
};

/// Releases missiles, one after the other, that dive to where the target stands then.
class MissileBarrage : public RepeatingEffect {
public:
    engine::Ref<engine::Transform> origin;
    engine::Ref<engine::Transform> target;
    /// Has a `DiveMissile`.
    engine::Ref<engine::GameObject> missilePrefab;
    float interval = 0.0f;
    int count = 0;
    float missileLifetime = 0.0f;
    /// How far from the origin they may appear along each axis, either way.
    engine::Vector3 spread;

    static void Describe(engine::Type<MissileBarrage>& type);

private:
    void Update();

    int released_ = 0;
};

/// Falls out of the sky to where it was placed. It is up there as soon as it wakes, so that nobody
/// sees it below first.
class MeteorFall : public TimedEffect {
public:
    /// Seconds until the impact takes its place, and until that ends.
    float lifetime = 0.0f;
    float impactLifetime = 0.0f;
    engine::Ref<engine::GameObject> impactPrefab;
    /// How much of the way it makes in a second.
    float fallSpeed = 0.0f;
    /// It comes from this height in the world, and from anywhere so near to the world's middle.
    engine::Vector3 skyRange;

    static void Describe(engine::Type<MeteorFall>& type);

private:
    void Awake();
    void Update();

    engine::Vector3 homePosition_;
};

}  // namespace game
