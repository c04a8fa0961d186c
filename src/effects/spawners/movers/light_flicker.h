#pragma once

#include "effects/spawners/movers/motion.h"
#include "engine/graphics/light.h"

namespace game {

/// Has the light beside it waver round its first intensity.
class LightFlicker : public RepeatingEffect {
public:
    /// How far it falls below that, and rises above it.
    float dropRange = 0.2f;
    float riseRange = 0.2f;
    /// Seconds from change to change.
    float stepWait = 0.1f;
    /// The share of the way to a new intensity for each second of the frame: large ones jump.
    float smoothing = 250.0f;
    /// Leaves the light as it is.
    bool stop = false;

    static void Describe(engine::Type<LightFlicker>& type);

private:
    void Start();
    void Flicker();

    engine::Ref<engine::Light> light_;
    float baseIntensity_ = 0.0f;
};

}  // namespace game
