#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/object/behaviour.h"

namespace game {

/// Gives a render texture the size of the screen, at the start and whenever the height of the
/// screen changes.
class ScreenSizedRenderTexture : public engine::Behaviour {
public:
    engine::Ref<engine::RenderTexture> texture;
    /// Whether the texture has the size of the screen. If not, it has the size `size`.
    bool matchScreen = true;
    engine::Vector2Int size;

    void Resize();

    static void Describe(engine::Type<ScreenSizedRenderTexture>& type);

private:
    void Update();
};

}  // namespace game
