#include "engine/graphics/sprite_renderer.h"

namespace engine {

void SpriteRenderer::SetSprite(Ref<Sprite> sprite) {
    sprite_ = std::move(sprite);
    isChanged_ = true;
}

void SpriteRenderer::SetColor(const Color& color) {
    color_ = color;
    isChanged_ = true;
}

Ref<Texture> SpriteRenderer::texture() const { return sprite_ ? sprite_->texture() : nullptr; }

Mesh* SpriteRenderer::shownMesh() const {
    if (!texture()) return nullptr;
    if (isChanged_) {
        isChanged_ = false;
        const Vector2 size = sprite_->rect().size() / sprite_->pixelsPerUnit;
        const Vector2 low = Vector2::Scale(size, sprite_->pivot) * -1.0f;
        const Vector2 high = low + size;
        const Rect uv = sprite_->uv();
        mesh_.SetVertices({{low.x, low.y, 0.0f},
                           {low.x, high.y, 0.0f},
                           {high.x, high.y, 0.0f},
                           {high.x, low.y, 0.0f}});
        mesh_.SetUv({{uv.x, uv.y}, {uv.x, uv.yMax()}, {uv.xMax(), uv.yMax()}, {uv.xMax(), uv.y}});
        mesh_.SetColors32(std::vector(4, static_cast<Color32>(color_)));
        mesh_.SetTriangles({0, 1, 2, 0, 2, 3});
    }
    return &mesh_;
}

void SpriteRenderer::Describe(Type<SpriteRenderer>& type) {
    type.Base<Renderer>();
    type.Field("sprite", &SpriteRenderer::sprite_);
    type.Field("color", &SpriteRenderer::color_);
}

}  // namespace engine
