#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Spins about z, and grows and shrinks along it.
class SpinPulse : public engine::Behaviour {
public:
    /// Degrees a second.
    float spinSpeed = 0.0f;
    /// Radians a second.
    float pulseFrequency = 0.0f;
    float pulseAmplitude = 0.0f;

    static void Describe(engine::Type<SpinPulse>& type);

private:
    void Awake() { baseScale_ = transform()->localScale(); }
    void Update();

    engine::Vector3 baseScale_;
};

}  // namespace game
