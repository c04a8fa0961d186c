#pragma once

#include <functional>
#include <vector>

#include "effects/spawners/movers/motion.h"

namespace game {

/// Makes a list of effects again and again, each time all at one place. They stay below it, and end
/// by themselves. An entry that is missing ends the list for that time.
class EffectSpawnerBase : public RepeatingEffect {
public:
    std::vector<engine::Ref<engine::GameObject>> effects;
    /// Those with a `HomingMover` fly there.
    engine::Ref<engine::Transform> target;

    static void Describe(engine::Type<EffectSpawnerBase>& type);

protected:
    using RotationOf = std::function<engine::Quaternion(const engine::GameObject& prefab)>;
    void Spawn(const engine::Vector3& position, const engine::Quaternion& rotation);
    void Spawn(const engine::Vector3& position, const RotationOf& rotationOf);
};

/// Once, after the delay.
class DelayedBurstSpawner : public EffectSpawnerBase {
public:
    float delay = 0.0f;

    static void Describe(engine::Type<DelayedBurstSpawner>& type);

private:
    void Update();

    bool hasSpawned_ = false;
};

/// Once at the start, each effect with a random turn of its own.
class RandomRotationSpawner : public EffectSpawnerBase {
public:
    /// The most degrees about each axis, either way.
    engine::Vector3 rotationRange;

    static void Describe(engine::Type<RandomRotationSpawner>& type);

private:
    void Start();
};

/// Further and further ahead, tipped onto their backs.
class LineSpawner : public EffectSpawnerBase {
public:
    float interval = 0.0f;
    /// Of a number with a fraction, that counts as a whole one.
    float maxCount = 0.0f;
    float spacing = 0.0f;
    /// How far below it they appear.
    float drop = 0.0f;
    /// A unit to the right and to the left in turn.
    bool alternateSides = false;

    static void Describe(engine::Type<LineSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Round it on flat ground, looking outwards.
class RingSpawner : public EffectSpawnerBase {
public:
    float delay = 0.0f;
    float interval = 0.0f;
    /// How many make the whole ring.
    int count = 0;
    float radius = 0.0f;

    static void Describe(engine::Type<RingSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Anywhere near it, turned anyhow.
class ScatterSpawner : public EffectSpawnerBase {
public:
    float delay = 0.0f;
    float interval = 0.0f;
    int count = 0;
    /// The most along and about each axis, either way; in units and degrees.
    engine::Vector3 positionRange;
    engine::Vector3 rotationRange;

    static void Describe(engine::Type<ScatterSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

}  // namespace game
