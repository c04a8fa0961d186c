#pragma once

#include "engine/graphics/opengl/program.h"
#include "engine/graphics/opengl/textures.h"
#include "engine/graphics/picture.h"

namespace engine::opengl {

/// Prepares the device for how things look.
class Looks {
public:
    explicit Looks(Textures& textures) : textures_(textures) {}

    /// The next draws have this material and these values; where no light throws shadows, they
    /// cost much less. False when there is nothing to draw with.
    bool Use(const MeshDraw& draw, bool hasShadows);

    /// Adds all that `Use` would take.
    void Describe(const MeshDraw& draw, bool hasShadows, Recipe& recipe);

    static void UseBlend(Shader::Blend blend);

    void Sweep() { programs_.Sweep(); }

private:
    /// Null when there is none.
    const Program* ProgramFor(const MeshDraw& draw, bool hasShadows);

    Textures& textures_;
    /// Without and with shadows.
    AssetCache<std::array<std::optional<Program>, 2>> programs_;
};

}  // namespace engine::opengl
