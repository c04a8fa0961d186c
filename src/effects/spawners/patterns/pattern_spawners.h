#pragma once

#include <vector>

#include "effects/spawners/movers/motion.h"

namespace game {

/// Makes instances of a prefab, which stay below it and last for a while.
class PatternSpawner : public RepeatingEffect {
public:
    engine::Ref<engine::GameObject> prefab;
    /// How many seconds each instance lasts.
    float lifetime = 0.0f;

    static void Describe(engine::Type<PatternSpawner>& type);

protected:
    void Spawn(const engine::Vector3& position, const engine::Quaternion& rotation);
};

/// One instance after the other.
class RepeatingSpawner : public PatternSpawner {
public:
    /// In seconds.
    float interval = 0.0f;

    static void Describe(engine::Type<RepeatingSpawner>& type);
};

/// Once, at its own place.
class DelayedOneShotSpawner : public PatternSpawner {
public:
    float delay = 0.0f;

    static void Describe(engine::Type<DelayedOneShotSpawner>& type);

private:
    void Update();

    bool hasSpawned_ = false;
};

/// Round a center.
class CenteredRingSpawner : public PatternSpawner {
public:
    engine::Ref<engine::Transform> center;
    float delay = 0.0f;
    int count = 0;
    float radius = 0.0f;
    /// Above the center.
    float height = 0.0f;

    static void Describe(engine::Type<CenteredRingSpawner>& type);

protected:
    int index_ = 0;
};

/// A whole ring at once.
class RingBurstSpawner : public CenteredRingSpawner {
public:
    static void Describe(engine::Type<RingBurstSpawner>& type);

private:
    void Update();
};

/// One after the other, turned as the prefab is.
class TimedRingSpawner : public CenteredRingSpawner {
public:
    /// In seconds.
    float interval = 0.0f;

    static void Describe(engine::Type<TimedRingSpawner>& type);

private:
    void Update();
};

/// Round its own place, looking outwards.
class CircleStepSpawner : public RepeatingSpawner {
public:
    int count = 0;
    float radius = 0.0f;
    /// Above it.
    float height = 0.0f;

    static void Describe(engine::Type<CircleStepSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Further and further ahead.
class ForwardLineSpawner : public RepeatingSpawner {
public:
    /// Of a number with a fraction, that counts as a whole one.
    float maxCount = 0.0f;
    float spacing = 0.0f;
    /// How far below it they appear.
    float drop = 0.0f;
    /// A unit to the right and to the left in turn.
    bool alternateSides = false;

    static void Describe(engine::Type<ForwardLineSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Further and further along some of the world's axes.
class AxisStepSpawner : public RepeatingSpawner {
public:
    AxisStepSpawner() { lifetime = 6.0f; }

    float startDelay = 0.0f;
    int count = 0;
    float step = 0.0f;
    bool alongX = false;
    bool alongY = false;
    bool alongZ = false;
    /// Along z it goes backwards.
    bool flipZ = false;

    static void Describe(engine::Type<AxisStepSpawner>& type);

private:
    void Update();

    int index_ = 0;
};

/// Anywhere near it, for a while.
class ScatterBurstSpawner : public RepeatingSpawner {
public:
    ScatterBurstSpawner() { lifetime = 1.0f; }

    float duration = 0.0f;
    /// The most along each axis, either way.
    engine::Vector3 spread;

    static void Describe(engine::Type<ScatterBurstSpawner>& type);

private:
    void Update();
};

/// Anywhere near it, without end.
class PeriodicScatterSpawner : public RepeatingSpawner {
public:
    PeriodicScatterSpawner() { lifetime = 5.0f; }

    float spread = 0.0f;

    static void Describe(engine::Type<PeriodicScatterSpawner>& type);

private:
    void Update();
};

/// At one of some points, for a while.
class RandomPointSpawner : public RepeatingSpawner {
public:
    std::vector<engine::Ref<engine::Transform>> points;
    float duration = 0.0f;

    static void Describe(engine::Type<RandomPointSpawner>& type);

private:
    void Update();

    float elapsed_ = 0.0f;
};

/// Several at once, high above it, again and again. Two seconds of the first interval are over from
/// the start.
class SkyRainSpawner : public RepeatingSpawner {
public:
    SkyRainSpawner() {
        lifetime = 5.0f;
        timer_ = 2.0f;
    }

    /// It rains once more than this.
    int maxBursts = 0;
    int perBurst = 0;
    /// The most to each side; up and down it is a fifth.
    float range = 0.0f;

    static void Describe(engine::Type<SkyRainSpawner>& type);

private:
    void Update();

    int bursts_ = 0;
};

/// All of several prefabs, each time together somewhere near an object.
class MultiScatterSpawner : public RepeatingEffect {
public:
    std::vector<engine::Ref<engine::GameObject>> prefabs;
    engine::Ref<engine::Transform> origin;
    float delay = 0.0f;
    float interval = 0.0f;
    int count = 0;
    /// How many seconds each instance lasts.
    float lifetime = 0.0f;
    /// The most along each axis, either way.
    engine::Vector3 spread;

    static void Describe(engine::Type<MultiScatterSpawner>& type);

private:
    void Update();

    int released_ = 0;
};

}  // namespace game
