#pragma once

#include "engine/graphics/picture/picture.h"

namespace engine {

class SceneParts;

/// Gives the picture's lights their shadow maps, as many as there is room for.
void TakeShadowMaps(CameraPicture& picture, const SceneParts& parts);

}  // namespace engine
