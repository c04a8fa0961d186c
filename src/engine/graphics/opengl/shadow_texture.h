#pragma once

#include "engine/graphics/opengl/geometry.h"
#include "engine/graphics/opengl/picture_block.h"
#include "engine/graphics/opengl/program.h"

namespace engine::opengl {

/// All shadow maps of a picture.
class ShadowTexture {
public:
    ShadowTexture();

    /// The places of the picture's casters begin at `firstPlace`.
    void Draw(const CameraPicture& picture, size_t firstPlace, Geometry& geometry,
              PictureBlock& block);
    /// For the shaders of the next draws.
    void Use() const;

private:
    TextureObject texture_;
    Framebuffer framebuffer_;
    Program program_;
};

}  // namespace engine::opengl
