#pragma once

#include <map>

#include "engine/graphics/opengl/program.h"
#include "engine/graphics/opengl/textures.h"
#include "engine/graphics/picture.h"

namespace engine::opengl {

/// Prepares the device for how things look.
class Looks {
public:
    explicit Looks(Textures& textures) : textures_(textures) {}

    /// Without a value no light throws any, and what is drawn costs much less.
    using Shadows = std::optional<ShadowResolution>;

    /// The next draws have this material and these values. False when there is nothing to draw
    /// with.
    bool Use(const MeshDraw& draw, Shadows shadows);

    /// Adds all that `Use` would take.
    void Describe(const MeshDraw& draw, Shadows shadows, Recipe& recipe);

    static void UseBlend(Shader::Blend blend);

    void Sweep() { programs_.Sweep(); }

private:
    /// Null when there is none.
    const Program* ProgramFor(const MeshDraw& draw, Shadows shadows);

    Textures& textures_;
    AssetCache<std::map<Program::Macros, Program>> programs_;
};

}  // namespace engine::opengl
