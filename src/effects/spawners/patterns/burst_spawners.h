#pragma once

#include <functional>
#include <vector>

#include "effects/spawners/movers/motion.h"

namespace game {

/// Base of spawners that create several effects at once, all at the same position. The effects
/// become children of the spawner, and must destroy themselves.
class EffectSpawnerBase : public RepeatingEffect {
public:
    /// Prefabs to spawn together. Those after the first null entry are ignored.
    std::vector<engine::Ref<engine::GameObject>> effects;
    /// Target of all spawned effects that have a `HomingMover`; null to keep the target of the
    /// prefab.
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<EffectSpawnerBase>& type);

protected:
    /// Function that returns the rotation for an instance of `prefab`.
    using RotationOf = std::function<engine::Quaternion(const engine::GameObject& prefab)>;
    void Spawn(const engine::Vector3& position, const engine::Quaternion& rotation);
    void Spawn(const engine::Vector3& position, const RotationOf& rotationOf);
};

/// Spawns the effects once, after `delay` seconds.
class DelayedBurstSpawner : public EffectSpawnerBase {
public:
    float delay = 0.0f;

    static void Describe(engine::Type<DelayedBurstSpawner>& type);

private:
    void Update();

    bool hasSpawned_ = false;
};

/// Spawns the effects once at the start, each with its own random rotation.
class RandomRotationSpawner : public EffectSpawnerBase {
public:
    /// Largest random angle about each axis, in degrees and in either direction.
    engine::Vector3 rotationRange;

    static void Describe(engine::Type<RandomRotationSpawner>& type);

private:
    void Start();
};

/// Spawns the effects repeatedly, in a line that leads forwards from the spawner. The effects are
/// rotated so that their forward direction is the spawner's up direction.
class LineSpawner : public EffectSpawnerBase {
public:
    /// Seconds to wait before each spawn, including the first.
    float interval = 0.0f;
    /// Number of spawns; a fraction is rounded up.
    float maxCount = 0.0f;
    /// Distance between spawns along the line, in units.
    float spacing = 0.0f;
    /// How far below the line the effects appear, in units.
    float drop = 0.0f;
    /// Whether the effects appear alternately one unit to the right and to the left of the line.
    bool alternateSides = false;

    static void Describe(engine::Type<LineSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Spawns the effects repeatedly, on a horizontal circle around the spawner. Effects whose prefab
/// isn't rotated face outwards.
class RingSpawner : public EffectSpawnerBase {
public:
    /// Seconds until the first spawn. If `interval` is longer, the first spawn comes after
    /// `interval`.
    float delay = 0.0f;
    /// Seconds to wait before each spawn, including the first.
    float interval = 0.0f;
    /// Number of spawns, which are evenly spaced on the circle.
    int count = 0;
    float radius = 0.0f;

    static void Describe(engine::Type<RingSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Spawns the effects repeatedly at random positions near the spawner, with random rotations.
class ScatterSpawner : public EffectSpawnerBase {
public:
    /// Seconds until the first spawn. If `interval` is longer, the first spawn comes after
    /// `interval`.
    float delay = 0.0f;
    /// Seconds to wait before each spawn, including the first.
    float interval = 0.0f;
    /// Number of spawns.
    int count = 0;
    /// Largest random offset along each axis, in units and in either direction.
    engine::Vector3 positionRange;
    /// Largest random angle about each axis, in degrees and in either direction.
    engine::Vector3 rotationRange;

    static void Describe(engine::Type<ScatterSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

}  // namespace game
