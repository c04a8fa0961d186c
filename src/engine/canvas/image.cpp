#include "engine/canvas/image.h"

namespace engine {

namespace {

/// Along one axis a sprite has three stretches: a border, the middle, and the other border.
struct Stops {
    std::array<float, 4> place;
    std::array<float, 4> uv;
};

Stops FindStops(float start, float size, float uvStart, float uvSize, float pixels, float low,
                float high) {
    // Where there is no room for the borders, they shrink.
    const float shrunk = low + high > size ? size / (low + high) : 1.0f;
    return {{start, start + low * shrunk, start + size - high * shrunk, start + size},
            {uvStart, uvStart + uvSize * low / pixels, uvStart + uvSize * (1.0f - high / pixels),
             uvStart + uvSize}};
}

}  // namespace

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
    const Rect place = rectTransform()->rect();
    const auto painted = static_cast<Color32>(color());
    if (!sprite_) {
        quads.Use(nullptr, material());
        quads.Add({place.x, place.y, place.width * fillAmount_, place.height}, {}, painted);
        return;
    }
    quads.Use(sprite_->texture(), material());
    const Rect uv = sprite_->uv();
    const Vector4& border = sprite_->border;
    Stops x =
        FindStops(place.x, place.width, uv.x, uv.width, sprite_->rect().width, border.x, border.z);
    const Stops y = FindStops(place.y, place.height, uv.y, uv.height, sprite_->rect().height,
                              border.y, border.w);
    const float end = place.x + place.width * fillAmount_;
    for (size_t i = 0; i < 3 && x.place[i] < end; ++i) {
        if (x.place[i + 1] > end) {
            const float share = Mathf::InverseLerp(x.place[i], x.place[i + 1], end);
            x.uv[i + 1] = Mathf::Lerp(x.uv[i], x.uv[i + 1], share);
            x.place[i + 1] = end;
        }
        const float width = x.place[i + 1] - x.place[i];
        if (width <= 0.0f) continue;
        for (size_t j = 0; j < 3; ++j) {
            const float height = y.place[j + 1] - y.place[j];
            if (height <= 0.0f) continue;
            quads.Add({x.place[i], y.place[j], width, height},
                      {x.uv[i], y.uv[j], x.uv[i + 1] - x.uv[i], y.uv[j + 1] - y.uv[j]}, painted);
        }
    }
}

void Image::Describe(Type<Image>& type) {
    type.Base<Graphic>();
    type.Field("sprite", &Image::sprite_);
    type.Field("fillAmount", &Image::fillAmount_);
    type.Animated<&Image::fillAmount, &Image::SetFillAmount>("fillAmount");
}

}  // namespace engine
