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

    /// The next draw covers a whole picture with what the step's material makes of its source.
    bool Use(const CommandBuffer& commands, const CommandBuffer::Step& step);

    /// Adds all that `Use` would take.
    void Describe(const MeshDraw& draw, Shadows shadows, Recipe& recipe);

    static void UseBlend(Shader::Blend blend);

    void Sweep() { programs_.Sweep(); }

private:
    /// Null when there is none.
    const Program* ProgramFor(const MeshDraw& draw, Shadows shadows);
    /// With `macros_`, and those that follow from the values: `find` gives that of a property.
    template <class Find>
    const Program* ProgramFor(const Shader& shader, const Find& find);
    /// Runs the program with these values. The texture comes before their main texture unless it is
    /// null.
    template <class Find>
    void Use(const Program& program, const Texture* mainTexture, const Find& find);

    Textures& textures_;
    AssetCache<std::map<Program::Macros, Program>> programs_;
    /// Of the program that is looked for. It keeps its memory.
    Program::Macros macros_;
};

}  // namespace engine::opengl
