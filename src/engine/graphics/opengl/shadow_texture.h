#pragma once

#include "engine/graphics/opengl/geometry.h"
#include "engine/graphics/opengl/picture_block.h"
#include "engine/graphics/opengl/program.h"

namespace engine::opengl {

/// All shadow maps of a picture. They stay until others need their room, so that only those are
/// drawn in which something moved.
class ShadowTexture {
public:
    ShadowTexture();

    /// The places of the picture's casters begin at `firstPlace`.
    void Draw(const CameraPicture& picture, size_t firstPlace, Geometry& geometry,
              PictureBlock& block);
    /// For the shaders of the next draws.
    void Use() const;

private:
    struct Caster : PlacedMesh {
        uint32_t meshVersion;

        bool operator==(const Caster&) const = default;
    };
    /// A part of the texture, and what was drawn there.
    struct Kept {
        Vector2Int corner;
        int size;
        Matrix4x4 worldToMap;
        std::vector<Caster> casters;

        bool operator==(const Kept&) const = default;
        bool Overlaps(const Kept& other) const;
    };

    static Kept Describe(const CameraPicture& picture, const ShadowMap& map);

    std::vector<Kept> kept_;
    TextureObject texture_;
    Framebuffer framebuffer_;
    Program program_;
};

}  // namespace engine::opengl
