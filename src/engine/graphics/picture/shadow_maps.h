#pragma once

#include "engine/graphics/picture/picture.h"

namespace engine {

class SceneParts;

/// Adds shadow maps for the lights of `picture` that cast shadows. Lights for which the texture
/// with all maps has no space left get none.
void TakeShadowMaps(CameraPicture& picture, const SceneParts& parts);

}  // namespace engine
