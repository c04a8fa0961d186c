#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Rotates its object about the z axis, while the object's scale along z follows a sine wave.
class SpinPulse : public engine::Behaviour {
public:
    /// Speed of rotation in degrees per second.
    float spinSpeed = 0.0f;
    /// Angular frequency of the sine wave in radians per second.
    float pulseFrequency = 0.0f;
    /// Largest change of the scale along z, in either direction.
    float pulseAmplitude = 0.0f;

    static void Describe(engine::Type<SpinPulse>& type);

private:
    void Awake() { baseScale_ = transform()->localScale(); }
    void Update();

    engine::Vector3 baseScale_;
};

}  // namespace game
