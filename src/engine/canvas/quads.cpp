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
    const auto places = place.corners();
    const auto uvs = uv.corners();
    Quad quad;
    for (size_t i = 0; i < quad.size(); ++i) {
        quad[i] = {{places[i].x, places[i].y, 0.0f}, color, uvs[i]};
    }
    Add(quad);
}

void Quads::Clear() {
    quads_.clear();
    runs_.assign(1, {});
}

}  // namespace engine
