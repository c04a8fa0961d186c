#pragma once

#include "engine/graphics/assets/texture.h"

namespace engine {

class Camera;

/// The components beside a camera that take part in `RenderImageCallback`.
class ImageHooks {
public:
    static bool Has(const Camera& camera);
    /// Calls them one after the other. The last result takes the place of the image.
    static void Run(const Camera& camera, Ref<RenderTexture>& image);
};

}  // namespace engine
