#pragma once

#include "engine/text/fonts/font.h"

namespace game {

/// The font and the material that samples write with when the scene gives them none.
engine::Ref<engine::Font> SampleFont();
engine::Ref<engine::Material> SampleMaterial();

}  // namespace game
