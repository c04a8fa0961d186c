#pragma once

#include "engine/graphics/assets/properties.h"

namespace game {

/// What the shaders of effects call the values that this room sets.
struct EffectProperties {
    /// A strip of color, from its beginning at the left.
    static const engine::PropertyName Ramp;
    /// 0 to 1: how far a burst of particles has come.
    static const engine::PropertyName Pulse;
    /// What a `ReflectionProbe` has seen.
    static const engine::PropertyName Surroundings;
    /// What a thing shines with.
    static const engine::PropertyName GlowColor;

    // `EffectLightingGlobals` sets these for all shaders.

    static const engine::PropertyName LightCount;
    static const engine::PropertyName LightPlaces;
    static const engine::PropertyName LightColors;
    static const engine::PropertyName LightAround;
    static const engine::PropertyName LightFalloff;
};

}  // namespace game
