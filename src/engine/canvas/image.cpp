#include "engine/canvas/image.h"

namespace engine {

void Image::SetSprite(Ref<Sprite> sprite) {
    if (sprite == sprite_) return;
    sprite_ = std::move(sprite);
    MarkGeometryChanged();
}

void Image::SetFillAmount(float amount) {
    amount = Mathf::Clamp01(amount);
    if (amount == fillAmount_) return;
    fillAmount_ = amount;
    MarkGeometryChanged();
}

void Image::Fill(Quads& quads) const {
    Rect place = rectTransform()->rect();
    place.width *= fillAmount_;
    quads.Add(place, {0.0f, 0.0f, fillAmount_, 1.0f}, static_cast<Color32>(color()));
}

void Image::Describe(Type<Image>& type) {
    type.Base<Graphic>();
    type.Field("fillAmount", &Image::fillAmount_);
}

}  // namespace engine
