#pragma once

#include "engine/text/fonts/font.h"

namespace game {

/// Returns the default font, for samples whose scene doesn't set a font.
engine::Ref<engine::Font> SampleFont();
/// Returns the material for shining letters, which the benchmarks for texts use.
engine::Ref<engine::Material> SampleMaterial();

}  // namespace game
