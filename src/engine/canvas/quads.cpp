#include "engine/canvas/quads.h"

namespace engine {

void Quads::Use(const Ref<Texture>& texture, const Ref<Material>& material) {
    Run& last = runs_.back();
    if (last.texture == texture && last.material == material) return;
    if (last.count == 0) {
        last = {texture, material};
    } else {
        runs_.push_back({texture, material});
    }
}

void Quads::Add(const Rect& place, const Rect& uv, Color32 color) {
    const auto corner = [&](float x, float y, float u, float v) {
        return DrawVertex{{x, y, 0.0f}, color, {u, v}};
    };
    Add({corner(place.x, place.y, uv.x, uv.y), corner(place.x, place.yMax(), uv.x, uv.yMax()),
         corner(place.xMax(), place.yMax(), uv.xMax(), uv.yMax()),
         corner(place.xMax(), place.y, uv.xMax(), uv.y)});
}

void Quads::Clear() {
    quads_.clear();
    runs_.assign(1, {});
}

}  // namespace engine
