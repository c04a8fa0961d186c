#pragma once

#include "engine/text/fonts/font.h"

namespace game {

/// Returns the font for samples whose scene sets none.
engine::Ref<engine::Font> SampleFont();
/// Returns the material for texts of samples whose scene sets none.
engine::Ref<engine::Material> SampleMaterial();

}  // namespace game
