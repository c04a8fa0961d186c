#pragma once

#include "engine/text/fonts/font.h"

namespace game {

/// Returns the default font, for samples whose scene doesn't set a font.
engine::Ref<engine::Font> SampleFont();
/// Returns the default material for texts, for samples whose scene doesn't set a material.
engine::Ref<engine::Material> SampleMaterial();

}  // namespace game
