#pragma once

#include "engine/graphics/picture/picture.h"

namespace engine {

class SceneParts;

/// Adds shadow maps for the lights of `picture` that cast shadows. A light gets no shadow map if
/// the texture for all shadow maps has no space left.
void TakeShadowMaps(CameraPicture& picture, const SceneParts& parts);

}  // namespace engine
