#pragma once

#include <optional>

#include "engine/graphics/opengl/owned.h"

namespace engine::opengl {

/// A texture for light, which may be brighter than any color of the screen.
TextureObject MakeLightTexture(int width, int height);

/// Where a camera catches light, before that becomes colors on the screen.
class Layer {
public:
    /// Smooth: each pixel is caught at several points.
    Layer(int width, int height, bool isSmooth);

    /// Draws go there from here on.
    void Use() const { glBindFramebuffer(GL_FRAMEBUFFER, drawn_.id()); }
    /// The texture with what was drawn.
    GLuint Resolve() const;
    /// The texture with its depth.
    GLuint ResolveDepth();

    bool Fits(int width, int height, bool isSmooth) const {
        return width == width_ && height == height_ && isSmooth == isSmooth_;
    }
    /// Counts the frames since it was drawn into.
    int idleFrames = 0;

private:
    void Copy(GLbitfield what) const;

    int width_;
    int height_;
    bool isSmooth_;
    TextureObject light_;
    Renderbuffer samples_;
    Renderbuffer depth_;
    /// Made when it is asked for.
    std::optional<TextureObject> resolvedDepth_;
    Framebuffer drawn_;
    Framebuffer resolved_;
};

}  // namespace engine::opengl
