#pragma once

namespace engine {

class Camera;

/// Draws a whole frame: the images of all cameras, and then the overlays that cover the screen.
void DrawFrame();

/// Draws the image of a camera and its stack immediately.
void DrawCamera(const Camera& camera);

}  // namespace engine
