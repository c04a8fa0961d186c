#pragma once

#include <vector>

#include "effects/spawners/movers/motion.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace game {

/// Spins by the same degrees in each frame, about its own axes.
class EulerSpinner : public engine::Behaviour {
public:
    engine::Vector3 spin;

    static void Describe(engine::Type<EulerSpinner>& type);

private:
    void Update() { transform()->Rotate(spin); }
};

/// Spins, and goes over to another speed. Both are degrees a frame.
class RotationLerp : public TimedEffect {
public:
    engine::Vector3 currentEuler;
    engine::Vector3 targetEuler;
    float delay = 0.0f;

    static void Describe(engine::Type<RotationLerp>& type);

private:
    void Update();
};

/// Shrinks, ever faster.
class ScaleAnimator : public engine::Behaviour {
public:
    /// By which it grows in a frame.
    float factor = 1.0f;
    float delay = 0.0f;

    static void Describe(engine::Type<ScaleAnimator>& type);

protected:
    /// 1 has the factor rise, -1 fall.
    void Scale(float way);

private:
    void Update() { Scale(-1.0f); }

    float timer_ = 0.0f;
    float acceleration_ = 0.0f;
};

/// Grows or shrinks, ever faster.
class GrowShrinkAnimator : public ScaleAnimator {
public:
    bool grow = false;

    static void Describe(engine::Type<GrowShrinkAnimator>& type);

private:
    void Update() { Scale(grow ? 1.0f : -1.0f); }
};

/// Keeps the systems from emitting once the delay is over.
class ParticleStopper : public TimedEffect {
public:
    std::vector<engine::Ref<engine::ParticleSystem>> systems;
    float delay = 0.0f;

    static void Describe(engine::Type<ParticleStopper>& type);

private:
    void Update();
};

}  // namespace game
