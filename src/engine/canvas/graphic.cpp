#include "engine/canvas/graphic.h"

#include "engine/canvas/canvas.h"
#include "engine/graphics/animated_color.h"
#include "engine/graphics/assets/material.h"
#include "engine/object/describe.h"

namespace engine {

void Graphic::SetColor(const Color& color) {
    if (color.Equals(color_)) return;
    color_ = color;
    MarkGeometryChanged();
}

void Graphic::SetTint(const Color& tint) {
    if (tint.Equals(tint_)) return;
    tint_ = tint;
    MarkGeometryChanged();
}

void Graphic::SetMaterial(Ref<Material> material) {
    if (material == material_) return;
    material_ = std::move(material);
    MarkGeometryChanged();
}

Ref<Canvas> Graphic::canvas() const { return GetComponentInParent<Canvas>(); }

void Graphic::Describe(Type<Graphic>& type) {
    type.Base<Behaviour>();
    type.Field("color", &Graphic::color_);
    type.Field("material", &Graphic::material_);
    type.Field("raycastTarget", &Graphic::raycastTarget);
    AnimateColor(type);
    type.Needs<RectTransform>();
}

}  // namespace engine
