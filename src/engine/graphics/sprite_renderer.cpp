#include "engine/graphics/sprite_renderer.h"

#include "engine/graphics/animated_color.h"
#include "engine/object/describe.h"

namespace engine {

void SpriteRenderer::SetSprite(Ref<Sprite> sprite) {
    sprite_ = std::move(sprite);
    isMeshOutdated_ = true;
}

void SpriteRenderer::SetColor(const Color& color) {
    color_ = color;
    isMeshOutdated_ = true;
}

Ref<Texture> SpriteRenderer::texture() const { return sprite_ ? sprite_->texture() : nullptr; }

Mesh* SpriteRenderer::shownMesh() const {
    if (!texture()) return nullptr;
    if (isMeshOutdated_) {
        isMeshOutdated_ = false;
        const Vector2 size = sprite_->rect().size() / sprite_->pixelsPerUnit;
        const Vector2 low = Vector2::Scale(size, sprite_->pivot) * -1.0f;
        std::vector<Vector3> vertices;
        for (Vector2 corner : Rect{low.x, low.y, size.x, size.y}.corners()) {
            vertices.push_back({corner.x, corner.y, 0.0f});
        }
        const auto uv = sprite_->uv().corners();
        mesh_.SetVertices(std::move(vertices));
        mesh_.SetUv({uv.begin(), uv.end()});
        mesh_.SetColors32(std::vector(4, static_cast<Color32>(color_)));
        mesh_.SetTriangles({0, 1, 2, 0, 2, 3});
    }
    return &mesh_;
}

void SpriteRenderer::Describe(Type<SpriteRenderer>& type) {
    type.Base<Renderer>();
    type.Field("sprite", &SpriteRenderer::sprite_);
    type.Field("color", &SpriteRenderer::color_);
    AnimateColor(type);
}

}  // namespace engine
