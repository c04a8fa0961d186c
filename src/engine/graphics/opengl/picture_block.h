#pragma once

#include "engine/graphics/opengl/owned.h"
#include "engine/graphics/opengl/recipe.h"
#include "engine/graphics/picture/picture.h"

namespace engine::opengl {

/// The values that all shaders share, laid out as `picture.glsl` reads them.
class PictureBlock {
public:
    /// For what a camera sees.
    void Set(const CameraPicture& picture);
    /// Adds these values.
    static void Describe(const CameraPicture& picture, Recipe& recipe);
    /// For shadow maps, and for what lies over a picture: colors stay as they are, but for the
    /// picture's gain.
    void Set(const Matrix4x4& worldToPicture, const Color& gain = Color::white);

private:
    Buffer buffer_;
};

}  // namespace engine::opengl
