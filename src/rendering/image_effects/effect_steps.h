#pragma once

#include "rendering/image_effects/image_effect_list.h"

namespace game {

// What some effects do besides sending their values. Each call makes one with a memory of its own;
// every camera that shows the effect moves it on.

/// The lines jump sideways in the shader's second pass, up and down in its first.
EffectStep MakeLineJitter();
EffectStep MakePictureRoll();
/// For what drifts through the picture: `speed` times the seconds since it began, anew after 100.
EffectStep MakeDrift();
EffectStep MakeStatic();
/// A picture of so many pixels, or of as many as the screen has.
EffectStep MakeColorBleed();
/// Keeps pictures from time to time, and a texture of noise that says where they show.
EffectStep MakeBrokenMemory();

}  // namespace game
