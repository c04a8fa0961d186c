#pragma once

#include <memory>
#include <span>

#include "engine/graphics/assets/bitmap.h"
#include "engine/object/ref.h"

namespace engine {

class CommandBuffer;
class DrawList;
class RenderTexture;
struct CameraPicture;

/// Turns what is to be seen into pictures. The engine describes each picture completely and never
/// asks back, so everything runs the same whichever backend it is.
class GraphicsBackend {
public:
    virtual ~GraphicsBackend() = default;

    /// A new frame with a black screen of this size.
    virtual void BeginScreen(int width, int height) = 0;
    /// What one camera shows, on the screen or in its texture.
    virtual void Draw(const CameraPicture& picture) = 0;
    /// By itself, outside of any picture.
    virtual void Run(const CommandBuffer& commands) = 0;
    /// Over all that the texture shows, or the screen when it is null; positions are its pixels.
    virtual void DrawOver(const DrawList& list, const Ref<RenderTexture>& target) = 0;
    /// All that lies over what the cameras have left on the screen, the lowest first: the frame is
    /// complete. Positions are pixels.
    virtual void EndScreen(std::span<const DrawList* const> lists) = 0;

    /// For `Graphics`.
    virtual void Prepare() {}
    virtual bool isReady() const { return true; }

    /// The device may have lost what it holds: the next frame draws everything anew. Only what a
    /// camera left in a texture stays as it is, until one draws there again.
    virtual void Forget() {}

    /// The screen as it is now; empty from a backend that draws nothing.
    virtual Bitmap ReadScreen() = 0;

    /// The one in use. Unless another was set it is a `RecordingBackend`.
    static GraphicsBackend& current();
    static void Set(std::unique_ptr<GraphicsBackend> backend);
};

}  // namespace engine
