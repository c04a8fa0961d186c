#include "engine/graphics/assets/sprite.h"

#include "engine/object/describe.h"

namespace engine {

Sprite::Sprite(std::unique_ptr<Texture2D> texture)
    : ownTexture_(std::move(texture)),
      texture_(ownTexture_.get()),
      rect_{0.0f, 0.0f, static_cast<float>(texture_->width()),
            static_cast<float>(texture_->height())} {}

Rect Sprite::uv() const {
    const auto width = static_cast<float>(texture_->width());
    const auto height = static_cast<float>(texture_->height());
    return {rect_.x / width, rect_.y / height, rect_.width / width, rect_.height / height};
}

std::unique_ptr<Asset> Sprite::Copy() const {
    auto copy = std::make_unique<Sprite>(texture_, rect_);
    copy->SetName(name());
    copy->border = border;
    copy->pivot = pivot;
    copy->pixelsPerUnit = pixelsPerUnit;
    return copy;
}

void Sprite::Describe(Type<Sprite>& type) {
    type.Field("border", &Sprite::border);
    type.Field("pivot", &Sprite::pivot);
    type.Field("pixelsPerUnit", &Sprite::pixelsPerUnit);
}

}  // namespace engine
