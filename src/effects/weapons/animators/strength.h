#pragma once

#include "engine/graphics/assets/properties.h"

namespace game {

/// Property of the shader `glow`: the factor for the brightness of the whole material.
inline const engine::PropertyName strengthName = "strength";

}  // namespace game
