#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/assets/sprite.h"
#include "engine/graphics/renderer.h"

namespace engine {

/// Draws a sprite as a flat object in the world.
class SpriteRenderer : public Renderer {
public:
    const Ref<Sprite>& sprite() const { return sprite_; }
    void SetSprite(Ref<Sprite> sprite);
    const Color& color() const { return color_; }
    void SetColor(const Color& color);

    Mesh* shownMesh() const override;
    Ref<Texture> texture() const override;
    const char* defaultMaterial() const override { return "sprite"; }

    static void Describe(Type<SpriteRenderer>& type);

private:
    Ref<Sprite> sprite_;
    Color color_ = Color::white;
    /// A quad with the sprite and color. `shownMesh` updates it.
    mutable Mesh mesh_;
    mutable bool isMeshOutdated_ = true;
};

}  // namespace engine
