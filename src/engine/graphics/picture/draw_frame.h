#pragma once

namespace engine {

class Camera;

/// Draws what all cameras show, and what lies over the screen.
void DrawFrame();

/// Draws what a camera and its stack show.
void DrawCamera(const Camera& camera);

}  // namespace engine
