#pragma once

#include "effects/spawners/movers/motion.h"
#include "engine/graphics/light.h"

namespace game {

/// Makes the intensity of its object's light flicker around its original value.
class LightFlicker : public RepeatingEffect {
public:
    /// How far the intensity can fall below its original value.
    float dropRange = 0.2f;
    /// How far the intensity can rise above its original value.
    float riseRange = 0.2f;
    /// Seconds between two changes of the intensity.
    float stepWait = 0.1f;
    /// How much of the difference to a new random intensity each change covers: the fraction is
    /// `smoothing` times the frame's duration in seconds. With 250, a frame of at least 4 ms
    /// reaches the new intensity completely.
    float smoothing = 250.0f;
    /// Whether the flickering is stopped. Then the light keeps its present intensity.
    bool stop = false;

    static void Describe(engine::Type<LightFlicker>& type);

private:
    void Start();
    void Flicker();

    engine::Ref<engine::Light> light_;
    float baseIntensity_ = 0.0f;
};

}  // namespace game
