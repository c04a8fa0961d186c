#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/math/rect.h"

namespace engine {

/// A part of a texture that is shown by itself: an icon, a frame, a figure.
class Sprite : public Asset {
public:
    Sprite(Ref<Texture2D> texture, const Rect& rect) : texture_(texture), rect_(rect) {}
    /// All of a texture, which nobody else needs: it goes with the sprite.
    explicit Sprite(std::unique_ptr<Texture2D> texture);

    const Ref<Texture2D>& texture() const { return texture_; }
    /// In pixels of the texture.
    const Rect& rect() const { return rect_; }
    /// Its part of the texture, as shares of the size of that.
    Rect uv() const;

    /// The widths of the left, lower, right and upper edge, in pixels, which keep their size when
    /// an image stretches the sprite.
    Vector4 border;
    /// The point that a `SpriteRenderer` puts at its object's place, as a share of the size.
    Vector2 pivot{0.5f, 0.5f};
    /// How many make one unit of the world.
    float pixelsPerUnit = 100.0f;

    std::unique_ptr<Asset> Copy() const override;

    static void Describe(Type<Sprite>& type);

private:
    std::unique_ptr<Texture2D> ownTexture_;
    Ref<Texture2D> texture_;
    Rect rect_;
};

}  // namespace engine
