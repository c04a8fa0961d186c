#include "engine/text/fonts/sprite_sheet.h"

#include "engine/graphics/assets/material.h"
#include "engine/graphics/assets/texture.h"
#include "engine/object/describe.h"

namespace engine {

Rect SpriteSheet::FindSprite(int number) const {
    if (number < 0 || number >= columns * rows) return {};
    const float width = 1.0f / static_cast<float>(columns);
    const float height = 1.0f / static_cast<float>(rows);
    return {static_cast<float>(number % columns) * width,
            1.0f - static_cast<float>(number / columns + 1) * height, width, height};
}

Ref<Material> SpriteSheet::material() {
    if (!material_) {
        material_ = Asset::Create<Material>(Shader::Find("unlit"));
        material_->SetName(name());
        material_->SetMainTexture(texture);
    }
    return material_;
}

void SpriteSheet::Describe(Type<SpriteSheet>& type) {
    type.Field("texture", &SpriteSheet::texture);
    type.Field("columns", &SpriteSheet::columns);
    type.Field("rows", &SpriteSheet::rows);
}

}  // namespace engine
