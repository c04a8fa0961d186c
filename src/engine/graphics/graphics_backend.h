#pragma once

#include <memory>

#include "engine/graphics/bitmap.h"
#include "engine/math/matrix.h"

namespace engine {

class DrawList;
class RenderTexture;
struct CameraPicture;

/// Turns what is to be seen into pictures. The engine describes each picture completely and never
/// asks back, so everything runs the same whichever backend it is.
class GraphicsBackend {
public:
    virtual ~GraphicsBackend() = default;

    /// What one camera shows, on the screen or in its texture.
    virtual void Draw(const CameraPicture& picture) = 0;
    /// Flat things over the whole screen, as they are.
    virtual void Draw(const DrawList& list) = 0;

    /// The screen as it is now; empty from a backend that draws nothing.
    virtual Bitmap ReadScreen() = 0;

    /// The one in use. Unless another was set it keeps what it is told and draws nothing.
    static GraphicsBackend& current();
    static void Set(std::unique_ptr<GraphicsBackend> backend);
};

}  // namespace engine
