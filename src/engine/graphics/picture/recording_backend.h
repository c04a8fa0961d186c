#pragma once

#include <vector>

#include "engine/graphics/picture/graphics_backend.h"
#include "engine/graphics/picture/picture.h"

namespace engine {

/// Draws nothing, but records everything that another backend would have drawn since the last call
/// of `BeginScreen`.
class RecordingBackend : public GraphicsBackend {
public:
    void BeginScreen(int width, int height) override;
    void Draw(const CameraPicture& picture) override;
    void Run(const CommandBuffer& commands) override { commands_.push_back(commands); }
    void DrawOver(const DrawList& list, const Ref<RenderTexture>& target) override;
    void EndScreen(std::span<const DrawList* const> lists) override;
    Bitmap ReadScreen() override { return {}; }

    struct Picture : CameraPicture {
        /// Copies of the draw lists to which `overlays` pointed. `overlays` itself is empty here.
        std::vector<DrawList> lists;
    };
    /// Returns everything that was passed to `Draw`, in drawing order. The image of a camera can
    /// consist of several pictures.
    const std::vector<Picture>& pictures() const { return pictures_; }
    /// Returns everything that was passed to `Run`.
    const std::vector<CommandBuffer>& commands() const { return commands_; }
    /// Returns everything that `DrawOver` and `EndScreen` would have drawn over the screen.
    const std::vector<DrawList>& overScreen() const { return overScreen_; }
    /// Returns everything that `DrawOver` would have drawn into textures.
    const std::vector<std::pair<DrawList, Ref<RenderTexture>>>& overTextures() const {
        return overTextures_;
    }

    /// Returns the backend in use, for tests. Throws an exception if it isn't a `RecordingBackend`.
    static RecordingBackend& current();

private:
    std::vector<Picture> pictures_;
    std::vector<CommandBuffer> commands_;
    std::vector<DrawList> overScreen_;
    std::vector<std::pair<DrawList, Ref<RenderTexture>>> overTextures_;
};

}  // namespace engine
