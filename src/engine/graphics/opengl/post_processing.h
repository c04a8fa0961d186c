#pragma once

#include <vector>

#include "engine/graphics/opengl/light_buffer.h"
#include "engine/graphics/opengl/program.h"
#include "engine/graphics/opengl/rehearsal.h"
#include "engine/graphics/picture/picture.h"

namespace engine::opengl {

/// Turns the light that a camera has caught into colors, with the effects that its picture has.
class PostProcessing {
public:
    explicit PostProcessing(Rehearsal& rehearsal);

    /// Takes the light, and works out what spreads over several pixels. Draws elsewhere. The buffer
    /// knows how far things are away.
    void Prepare(GLuint light, LightBuffer& buffer, const CameraPicture& picture);
    /// Fills the part of the target that is in use with the picture that was prepared.
    void Draw(const CameraPicture& picture);
    /// The finished colors, smaller than their place and multiplied by their alpha; 0 when `Draw`
    /// has more to do than to enlarge them.
    GLuint smallColors() const { return isEnlarged_ ? colors_ : 0; }
    /// Has these colors fill the part of the target that is in use.
    void Enlarge();
    /// Lays them over all that is there.
    void DrawFlashes(const PictureEffects& effects);

    /// Frees what no picture has needed for a while.
    void Sweep();

private:
    /// What pictures of one size are on the way, made when it is needed.
    struct Steps {
        Vector2Int size;
        /// Each half as large as the one before.
        std::vector<Surface> glow;
        std::vector<Surface> blur;
        /// The finished colors, and the same with smooth edges.
        std::array<std::optional<Surface>, 2> colors;
        int idleFrames = 0;
    };

    Steps& StepsFor(const Vector2Int& size);
    /// Both give the texture.
    GLuint Blur(Steps& steps, const CameraPicture& picture);
    GLuint Spread(Steps& steps, const PictureEffects& effects);
    /// The corner is that of the picture in its target.
    void DrawColors(const CameraPicture& picture, const Vector2& corner);
    void DrawSmoothed(const Vector2& corner);
    void SetFocus(const Program& program, const CameraPicture& picture) const;
    static void Use(const Surface& surface);
    /// Both draw with the program that is in use.
    void Fill(const Program& program, const Surface& surface) const;
    void Fill(const Program& program) const;

    Rehearsal& rehearsal_;
    /// By what is added: nothing, what is blurred, glow, both.
    std::array<Program, 4> finish_;
    Program shrinkBlurred_;
    Program blur_;
    Program takeBright_;
    Program shrinkGlow_;
    Program growGlow_;
    Program flash_;
    Program smooth_;
    Program enlarge_;
    VertexArray noVertices_;
    std::vector<Steps> steps_;

    // Of the picture that was prepared.
    GLuint light_ = 0;
    GLuint depth_ = 0;
    GLuint blurred_ = 0;
    GLuint glow_ = 0;
    GLuint colors_ = 0;
    bool isEnlarged_ = false;
};

}  // namespace engine::opengl
