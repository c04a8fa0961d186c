#pragma once

#include <vector>

#include "effects/spawners/movers/motion.h"

namespace engine {
class ParticleSystem;
}  // namespace engine

namespace game {

/// Rotates its object about its local axes by `spin`, in degrees per frame.
class EulerSpinner : public engine::Behaviour {
public:
    engine::Vector3 spin;

    static void Describe(engine::Type<EulerSpinner>& type);

private:
    void Update() { transform()->Rotate(spin); }
};

/// Rotates its object about its local axes, beginning after `delay` seconds. The speed changes
/// gradually from `currentEuler` to `targetEuler`, both in degrees per frame.
class RotationLerp : public TimedEffect {
public:
    engine::Vector3 currentEuler;
    engine::Vector3 targetEuler;
    float delay = 0.0f;

    static void Describe(engine::Type<RotationLerp>& type);

private:
    void Update();
};

/// Scales its object by `factor` in each frame, beginning after `delay` seconds. `factor` decreases
/// over time.
class ScaleAnimator : public engine::Behaviour {
public:
    float factor = 1.0f;
    float delay = 0.0f;

    static void Describe(engine::Type<ScaleAnimator>& type);

protected:
    /// Scales the object for one frame. `sign` is 1 to increase `factor` over time, and -1 to
    /// decrease it.
    void Scale(float sign);

private:
    void Update() { Scale(-1.0f); }

    float timer_ = 0.0f;
    float acceleration_ = 0.0f;
};

/// A `ScaleAnimator` whose `factor` increases over time if `grow` is set.
class GrowShrinkAnimator : public ScaleAnimator {
public:
    bool grow = false;

    static void Describe(engine::Type<GrowShrinkAnimator>& type);

private:
    void Update() { Scale(grow ? 1.0f : -1.0f); }
};

/// Stops all particle systems in `systems` after `delay` seconds. If other code starts them again,
/// they are stopped again at the next update.
class ParticleStopper : public TimedEffect {
public:
    std::vector<engine::Ref<engine::ParticleSystem>> systems;
    float delay = 0.0f;

    static void Describe(engine::Type<ParticleStopper>& type);

private:
    void Update();
};

}  // namespace game
