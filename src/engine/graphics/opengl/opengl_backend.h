#pragma once

#include <memory>

#include "engine/graphics/graphics_backend.h"

namespace engine {

/// Draws with OpenGL 3.3, in the context that is current when it is made. That one must outlive it.
///
/// Light is caught in linear numbers without an upper end, camera by camera, and only then becomes
/// the colors of the screen. What lies over a picture comes after that, in its own colors.
class OpenGlBackend : public GraphicsBackend {
public:
    OpenGlBackend();
    ~OpenGlBackend() override;

    void BeginScreen(int width, int height) override;
    void Draw(const CameraPicture& picture) override;
    void DrawOverScreen(const DrawList& list) override;
    Bitmap ReadScreen() override;

    /// Copies the screen to the window, which may be of another size.
    void ShowInWindow(int width, int height);

    /// Leaves out what it is told to draw, for frames that nobody looks at.
    bool isIdle = false;

private:
    class Device;
    std::unique_ptr<Device> device_;
};

}  // namespace engine
