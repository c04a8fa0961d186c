#pragma once

#include "engine/canvas/graphic.h"

namespace engine {

class Sprite;

/// Which part of an image shows while it isn't full.
enum class FillMethod {
    /// What lies at the left.
    Horizontal = 0,
    /// What a clock's hand has passed since the hour.
    Radial = 1,
};

/// A sprite that fills its rectangle, or a plain area in its color without one. The borders of the
/// sprite keep their size: a pixel is a unit of the canvas.
class Image : public Graphic {
public:
    const Ref<Sprite>& sprite() const { return sprite_; }
    void SetSprite(Ref<Sprite> sprite);

    /// The share that shows, 0 to 1.
    float fillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount);
    FillMethod fillMethod() const { return fillMethod_; }
    void SetFillMethod(FillMethod method);

    void Fill(Quads& quads) const override;

    static void Describe(Type<Image>& type);

private:
    /// Adds what lies at the left, up to this share of the width.
    void FillFromLeft(Quads& quads, float share) const;

    Ref<Sprite> sprite_;
    float fillAmount_ = 1.0f;
    FillMethod fillMethod_ = FillMethod::Horizontal;
};

}  // namespace engine
