#pragma once

#include <optional>

#include "engine/graphics/opengl/owned.h"
#include "engine/math/vector.h"

namespace engine::opengl {

/// A texture, and what draws into it.
struct Surface {
    /// For light unless the format says otherwise: that may be brighter than any color of the
    /// screen.
    explicit Surface(const Vector2Int& size, GLint format = GL_RGBA16F);

    Vector2Int size;
    TextureObject texture;
    Framebuffer framebuffer;
};

/// Where a camera catches light, before that becomes colors on the screen.
class LightBuffer {
public:
    static constexpr int sampleCount = 4;

    /// Each pixel may be caught at so many points.
    LightBuffer(const Vector2Int& size, bool hasSamples);

    /// Draws go there from here on.
    void Use() const;
    /// The texture with what was drawn.
    GLuint Resolve() const;
    /// Gives the texture with what was drawn for another one of the same size.
    void Exchange(TextureObject& texture);
    /// Copies what was drawn so far; draws still go to the buffer.
    void CopyTo(GLuint framebuffer) const;
    /// The texture with its depth.
    GLuint ResolveDepth();

    bool Fits(const Vector2Int& size, bool hasSamples) const {
        return size == light_.size && hasSamples == samples_.has_value();
    }
    /// Counts the frames since it was drawn into.
    int idleFrames = 0;

private:
    struct Samples {
        Renderbuffer light;
        Renderbuffer depth;
        Framebuffer framebuffer;
    };

    void AddDepth();
    void Copy(GLbitfield what) const;

    Surface light_;
    /// With samples it is made when somebody asks for it.
    std::optional<TextureObject> depth_;
    std::optional<Samples> samples_;
};

}  // namespace engine::opengl
