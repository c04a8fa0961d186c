#pragma once

#include <array>

#include "engine/graphics/opengl/looks.h"

namespace engine::opengl {

/// Fills whole pictures with others, or with what materials make of them.
class Blitter {
public:
    Blitter(Textures& textures, Looks& looks) : textures_(textures), looks_(looks) {}

    void Run(const CommandBuffer& commands, const RenderTexture& screen);

    enum class Change { None, ToColors, ToLight };
    /// Fills the part of the target that is in use.
    void Draw(GLuint source, Change change);
    /// Fills it with the world, whose colors may be multiplied by their alpha, and what lies over
    /// it, whose colors are.
    void DrawScreen(GLuint world, bool isMultiplied, GLuint over);

private:
    void Run(const CommandBuffer& commands, const CommandBuffer::Step& step,
             const RenderTexture& target);
    /// False when it takes a program to do so.
    bool Copy(const Texture& source, const RenderTexture& target);
    void Fill() const;

    Textures& textures_;
    Looks& looks_;
    /// By what they change, made when they are needed.
    std::array<std::optional<Program>, 3> copy_;
    std::optional<Program> screen_;
    VertexArray noVertices_;
};

}  // namespace engine::opengl
