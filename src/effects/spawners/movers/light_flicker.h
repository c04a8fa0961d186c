#pragma once

#include "engine/graphics/light.h"
#include "engine/object/behaviour.h"
#include "engine/object/coroutine.h"

namespace game {

/// Has the light beside it waver round its first intensity.
class LightFlicker : public engine::Behaviour {
public:
    /// How far it falls below that, and rises above it.
    float dropRange = 0.2f;
    float riseRange = 0.2f;
    /// Seconds from change to change.
    float stepWait = 0.1f;
    /// The share of the way to a new intensity for each second of the frame: large ones jump.
    float smoothing = 250.0f;
    /// Ends it for good, at the next change.
    bool stop = false;

    static void Describe(engine::Type<LightFlicker>& type);

private:
    engine::Coroutine Flicker();
};

}  // namespace game
