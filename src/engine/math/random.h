#pragma once

#include <cstdint>

#include "engine/math/quaternion.h"

namespace engine {

/// Random numbers of one's own: they neither disturb `Random` nor are disturbed by it.
/// Equal seeds give equal numbers.
class RandomGenerator {
public:
    /// Seeded by the system: different numbers each time.
    RandomGenerator();
    explicit RandomGenerator(uint64_t seed) : state_(seed) {}

    uint64_t NextBits();

    /// From 0 up to, but never, 1.
    double NextDouble();

    /// From 0 up to, but never, `count`; 0 when there is nothing to choose from.
    int Next(int count);

private:
    uint64_t state_;
};

/// The game's random numbers. Each call draws, whatever its arguments, and only the game calls: so
/// a run can be repeated from its seed. A program that never calls `InitState` gets the same
/// numbers each time.
class Random {
public:
    static void InitState(uint64_t seed);

    /// From `min` up to, but never, `max`; `min` when there is nothing between.
    static int Range(int min, int max);

    /// Both ends can come up, and either may be the greater one.
    static float Range(float min, float max);

    /// 0..1, both included.
    static float value();

    /// Any rotation, each as likely as the others.
    static Quaternion rotation();

    static Vector3 onUnitSphere();
    static Vector3 insideUnitSphere();
};

}  // namespace engine
