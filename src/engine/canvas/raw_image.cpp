#include "engine/canvas/raw_image.h"

#include "engine/graphics/assets/texture.h"
#include "engine/object/describe.h"

namespace engine {

void RawImage::SetTexture(Ref<Texture> texture) {
    if (texture == texture_) return;
    texture_ = std::move(texture);
    MarkGeometryChanged();
}

void RawImage::Fill(Quads& quads) const {
    quads.Use(texture_, material());
    quads.Add(rectTransform()->rect(), {0.0f, 0.0f, 1.0f, 1.0f}, static_cast<Color32>(color()));
}

void RawImage::Describe(Type<RawImage>& type) {
    type.Base<Graphic>();
    type.Field("texture", &RawImage::texture_);
}

}  // namespace engine
