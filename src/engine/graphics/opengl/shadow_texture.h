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
    /// The next `Draw` draws all of them.
    void Forget() { kept_.clear(); }
    /// For the shaders of the next draws.
    void Use() const;

private:
    struct Caster : PlacedMesh {
        uint32_t meshVersion;
    };
    /// A part of the texture, and what was drawn there.
    struct Kept {
        ShadowMap map;
        std::vector<Caster> casters;

        /// Whether it would look the same if it were drawn anew for these.
        bool Shows(const Kept& now) const;
        bool Overlaps(const ShadowMap& other) const;
    };

    static Kept Describe(const CameraPicture& picture, const ShadowMap& map);

    std::vector<Kept> kept_;
    TextureObject texture_;
    Framebuffer framebuffer_;
    Program program_;
};

}  // namespace engine::opengl
