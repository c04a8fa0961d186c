#include "engine/text/rich_text.h"

namespace engine {

void RichText::SetColor(const Color& color) {
    if (color.Equals(Graphic::color())) return;
    Graphic::SetColor(color);
    MarkChanged();
}

Ref<Material> RichText::fontSharedMaterial() const {
    return material() ? material() : Font::material();
}

void RichText::Fill(Quads& quads) const {
    if (!glyphs().empty()) quads.Use(nullptr, fontSharedMaterial());
    for (const TextQuad& glyph : glyphs()) quads.Add(glyph.place, glyph.uv, glyph.color);
    if (!sprites().empty()) quads.Use(font()->sprites->texture, nullptr);
    for (const TextQuad& sprite : sprites()) quads.Add(sprite.place, sprite.uv, sprite.color);
}

void RichText::Describe(Type<RichText>& type) {
    type.Base<Graphic>();
    DescribeText(type);
    type.On<ShowCallback>(&RichText::Appear);
    type.On<HideCallback>(&RichText::Vanish);
}

}  // namespace engine
