#pragma once

#include "engine/graphics/assets/texture.h"

namespace engine {

class Camera;

/// Runs the components that change a camera's image: those on the camera's object with a
/// `RenderImageCallback`.
class ImageHooks {
public:
    /// Returns whether any component changes the image of this camera.
    static bool Has(const Camera& camera);
    /// Passes `image` from one component to the next. Afterwards, `image` is the texture with the
    /// result of the last one.
    static void Run(const Camera& camera, Ref<RenderTexture>& image);
};

}  // namespace engine
