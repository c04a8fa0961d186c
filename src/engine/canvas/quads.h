#pragma once

#include <array>
#include <vector>

#include "engine/graphics/picture/draw_list.h"
#include "engine/math/rect.h"

namespace engine {

/// Bottom left, top left, top right, bottom right.
using Quad = std::array<DrawVertex, 4>;

/// What a graphic consists of. Later quads cover earlier ones.
class Quads {
public:
    /// Quads that follow each other and are drawn alike.
    struct Run {
        /// Null for plain white.
        Ref<Texture> texture;
        /// Null for the material that the canvas draws pictures with.
        Ref<Material> material;
        std::vector<Quad>::size_type count = 0;
    };

    /// What is added from here on is drawn so.
    void Use(const Ref<Texture>& texture, const Ref<Material>& material);

    void Add(const Quad& quad) {
        quads_.push_back(quad);
        ++runs_.back().count;
    }
    /// An upright quad that shows the part `uv` of the texture.
    void Add(const Rect& place, const Rect& uv, Color32 color);

    void Clear();

    const std::vector<Quad>& quads() const { return quads_; }
    /// In the order of the quads.
    const std::vector<Run>& runs() const { return runs_; }

private:
    std::vector<Quad> quads_;
    std::vector<Run> runs_{{}};
};

}  // namespace engine
