#pragma once

#include "engine/canvas/graphic.h"
#include "engine/graphics/sprite.h"

namespace engine {

/// A sprite that fills its rectangle, or a plain area in its color without one. The borders of the
/// sprite keep their size: a pixel is a unit of the canvas.
class Image : public Graphic {
public:
    const Ref<Sprite>& sprite() const { return sprite_; }
    void SetSprite(Ref<Sprite> sprite);

    /// The share that shows, 0 to 1, from the left.
    float fillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);

    void Fill(Quads& quads) const override;

    static void Describe(Type<Image>& type);

private:
    Ref<Sprite> sprite_;
    float fillAmount_ = 1.0f;
};

}  // namespace engine
