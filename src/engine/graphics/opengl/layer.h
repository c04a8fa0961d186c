#pragma once

#include <optional>

#include "engine/graphics/opengl/owned.h"
#include "engine/math/vector.h"

namespace engine::opengl {

/// One to draw into, for light unless the format says otherwise: that may be brighter than any
/// color of the screen.
TextureObject MakeTexture(const Vector2Int& size, GLint format = GL_RGBA16F);

/// Where a camera catches light, before that becomes colors on the screen.
class Layer {
public:
    /// Each pixel may be caught at several points.
    Layer(const Vector2Int& size, bool hasSamples);

    /// Draws go there from here on.
    void Use() const { glBindFramebuffer(GL_FRAMEBUFFER, drawn_.id()); }
    /// The texture with what was drawn.
    GLuint Resolve() const;
    /// The texture with its depth.
    GLuint ResolveDepth();

    bool Fits(const Vector2Int& size, bool hasSamples) const {
        return size == size_ && hasSamples == hasSamples_;
    }
    /// Counts the frames since it was drawn into.
    int idleFrames = 0;

private:
    void Copy(GLbitfield what) const;

    Vector2Int size_;
    bool hasSamples_;
    TextureObject light_;
    Renderbuffer samples_;
    Renderbuffer depth_;
    /// Made when it is asked for.
    std::optional<TextureObject> resolvedDepth_;
    Framebuffer drawn_;
    Framebuffer resolved_;
};

}  // namespace engine::opengl
