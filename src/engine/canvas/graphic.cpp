#include "engine/canvas/graphic.h"

#include "engine/canvas/canvas.h"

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

namespace {

float Alpha(const Graphic& graphic) { return graphic.color().a; }

void SetAlpha(Graphic& graphic, float alpha) {
    const Color& color = graphic.color();
    graphic.SetColor({color.r, color.g, color.b, alpha});
}

}  // namespace

void Graphic::Describe(Type<Graphic>& type) {
    type.Base<Behaviour>();
    type.Field("color", &Graphic::color_);
    type.Field("material", &Graphic::material_);
    type.Field("raycastTarget", &Graphic::raycastTarget);
    type.Animated<&Graphic::color, &Graphic::SetColor>("color");
    type.Animated<Alpha, SetAlpha>("alpha");
    type.Needs<RectTransform>();
}

}  // namespace engine
