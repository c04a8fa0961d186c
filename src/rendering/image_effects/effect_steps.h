#pragma once

#include "rendering/image_effects/image_effect_list.h"

namespace game {

// Each of these functions creates the `EffectStep` for an effect that does more than send its
// parameters to the shader. A step can have its own state, such as a timer, which it advances each
// time a camera draws the effect.

/// Creates the step for `LineJitter`, which sends the time and the interval from one appearance to
/// the next, both in seconds. It selects the shader's first pass if lines jump up and down, and the
/// second if they jump sideways.
EffectStep MakeLineJitter();
/// Creates the step for `PictureRoll`, which sends the time and the interval from one roll to the
/// next, both in seconds.
EffectStep MakePictureRoll();
/// Creates the step for `Rain` or `Mist`, which sends the distance that the effect has moved:
/// `speed` times the elapsed seconds, which restart from 0 after 100.
EffectStep MakeDrift();
/// Creates the step for `Static`, which sends the elapsed seconds.
EffectStep MakeStatic();
/// Creates the step for `ColorBleed`, which sends the resolution from the effect's settings if
/// `hasOwnResolution` is set, and otherwise the screen's resolution.
EffectStep MakeColorBleed();
/// Creates the step for `BrokenMemory`, which stores the camera's image at intervals, and creates a
/// noise texture that selects where the stored images are visible.
EffectStep MakeBrokenMemory();

}  // namespace game
