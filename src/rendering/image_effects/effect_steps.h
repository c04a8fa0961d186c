#pragma once

#include "rendering/image_effects/image_effect_list.h"

namespace game {

// Each of these functions creates the `EffectStep` for an effect that does more than send its
// parameters to the shader. A step keeps its own state, such as a timer, and advances it each time
// a camera draws the effect.

/// For `LineJitter`. Selects the shader's first pass if lines jump up and down, and the second if
/// they jump sideways.
EffectStep MakeLineJitter();
/// For `PictureRoll`. Sends the time and the length of the current pause.
EffectStep MakePictureRoll();
/// For `Rain` and `Mist`. Sends the distance that the effect has moved: `speed` times the elapsed
/// seconds, which restart from 0 after 100.
EffectStep MakeDrift();
/// For `Static`. Sends the elapsed seconds.
EffectStep MakeStatic();
/// For `ColorBleed`. Sends the resolution from the effect's settings, or otherwise that of the
/// screen.
EffectStep MakeColorBleed();
/// For `BrokenMemory`. Stores the camera's image at intervals, and creates a noise texture that
/// selects where the stored images are visible.
EffectStep MakeBrokenMemory();

}  // namespace game
