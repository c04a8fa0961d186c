#include "engine/text/text_renderer.h"

#include "engine/graphics/animated_color.h"
#include "engine/object/describe.h"

namespace engine {

void TextRenderer::SetColor(const Color& color) {
    if (color.Equals(color_)) return;
    color_ = color;
    MarkChanged();
}

Ref<Material> TextRenderer::fontSharedMaterial() const {
    const Ref<Material> shown = sharedMaterial();
    const Ref<Material> own[] = {nullptr, Font::material(), Font::litMaterial()};
    if (std::ranges::find(own, shown) == std::end(own)) return shown;
    return isLit_ ? Font::litMaterial() : Font::material();
}

void TextRenderer::Appear() {
    Renderer::Show();
    Join();
}

void TextRenderer::Vanish() {
    Renderer::Hide();
    Leave();
}

void TextRenderer::Show() {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uv;
    std::vector<Color32> colors;
    std::vector<int> triangles;
    auto add = [&](const TextQuad& quad) {
        const auto first = static_cast<int>(vertices.size());
        for (Vector2 corner : quad.place.corners()) vertices.push_back({corner.x, corner.y, 0.0f});
        for (Vector2 corner : quad.uv.corners()) uv.push_back(corner);
        colors.insert(colors.end(), 4, quad.color);
        for (int corner : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + corner);
    };
    std::for_each(glyphs().begin(), glyphs().end(), add);
    std::vector<int> letterTriangles = std::exchange(triangles, {});
    std::for_each(sprites().begin(), sprites().end(), add);

    mesh_.Clear();
    mesh_.SetVertices(std::move(vertices));
    mesh_.SetUv(std::move(uv));
    mesh_.SetColors32(std::move(colors));
    mesh_.SetTriangles(std::move(letterTriangles), 0);
    std::vector<Ref<Material>> materials{fontSharedMaterial()};
    if (!sprites().empty()) {
        mesh_.SetTriangles(std::move(triangles), 1);
        materials.push_back(font()->sprites->material());
    }
    if (materials != sharedMaterials()) SetMaterials(std::move(materials));
}

void TextRenderer::Describe(Type<TextRenderer>& type) {
    type.Base<Renderer>();
    DescribeText(type);
    type.Field("color", &TextRenderer::color_);
    AnimateColor(type);
    type.Field("isLit", &TextRenderer::isLit_);
    type.On<ShowCallback>(&TextRenderer::Appear);
    type.On<HideCallback>(&TextRenderer::Vanish);
}

}  // namespace engine
