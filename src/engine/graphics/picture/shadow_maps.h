#pragma once

#include "engine/graphics/picture/picture.h"

namespace engine {

class SceneParts;

/// Adds shadow maps for the lights of `picture`, as long as the texture for all maps has space.
void TakeShadowMaps(CameraPicture& picture, const SceneParts& parts);

}  // namespace engine
