#include "engine/graphics/passes/gl.h"

#include "engine/app/screen.h"
#include "engine/base/state.h"
#include "engine/graphics/assets/texture.h"
#include "engine/graphics/picture/draw_list.h"
#include "engine/graphics/picture/graphics_backend.h"

namespace engine {

namespace {

struct Drawing {
    Ref<RenderTexture> target;
    Ref<Material> material;
    Color32 color{255, 255, 255, 255};
    bool isInScreenPixels = false;
    std::vector<Vector2> points;
    DrawList list;
};

Drawing& Current() { return State<Drawing>(); }

/// Returns the factors that convert the points passed to `GL::Vertex` to pixels of the target.
Vector2 ScaleOf(const Drawing& drawing) {
    if (!drawing.target || !drawing.isInScreenPixels) return Vector2::one;
    return {static_cast<float>(drawing.target->width()) / static_cast<float>(Screen::width()),
            static_cast<float>(drawing.target->height()) / static_cast<float>(Screen::height())};
}

}  // namespace

void GL::SetMaterial(const Ref<Material>& material) { Current().material = material; }

void GL::SetTarget(const Ref<RenderTexture>& target) {
    Current().target = target;
    Current().isInScreenPixels = false;
}

void GL::LoadPixelMatrix() { Current().isInScreenPixels = true; }

void GL::Color(const engine::Color& color) { Current().color = static_cast<Color32>(color); }

void GL::Begin(Mode) { Current().points.clear(); }

void GL::Vertex(const Vector3& point) {
    const Vector2 scale = ScaleOf(Current());
    Current().points.push_back({point.x * scale.x, point.y * scale.y});
}

void GL::End() {
    auto& [target, material, color, isInScreenPixels, points, list] = Current();
    list.Clear();
    for (size_t i = 1; i < points.size(); ++i) {
        const Vector2 way = (points[i] - points[i - 1]).normalized();
        const Vector2 side{-way.y, way.x};
        const auto corner = [&](const Vector2& at) {
            return DrawVertex{{at.x, at.y, 0.0f}, color, {}};
        };
        // Extend both ends of the segment by a pixel, so that there are no gaps at corners.
        const Vector2 start = points[i - 1] - way;
        const Vector2 end = points[i] + way;
        list.AddQuads(std::array{corner(start - side), corner(start + side), corner(end + side),
                                 corner(end - side)},
                      {material, nullptr});
    }
    GraphicsBackend::current().DrawOver(list, target);
}

}  // namespace engine
