#pragma once

#include "engine/canvas/raw_image.h"

namespace engine {

class Camera;
class RenderTexture;

/// Shows the view of a camera in full resolution: the camera renders to a texture with as many
/// pixels as the rectangle has on the screen.
class CameraView : public RawImage {
public:
    Ref<Camera> camera;

    static void Describe(Type<CameraView>& type);

private:
    void Fit();
    void Destroy();

    Ref<RenderTexture> picture_;
};

}  // namespace engine
