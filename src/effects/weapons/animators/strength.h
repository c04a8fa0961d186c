#pragma once

#include "engine/graphics/assets/properties.h"

namespace game {

/// What the shader `glow` multiplies all light by.
inline const engine::PropertyName strengthName = "strength";

}  // namespace game
