#pragma once

#include <map>

#include "engine/graphics/opengl/program.h"
#include "engine/graphics/opengl/rehearsal.h"
#include "engine/graphics/opengl/textures.h"
#include "engine/graphics/picture/picture.h"

namespace engine::opengl {

/// Prepares the device for how things look.
class Looks {
public:
    Looks(Textures& textures, Rehearsal& rehearsal);

    /// What throws shadows in a picture. Programs are written for just these lights, so that they
    /// do without the work that others would make.
    struct Shadows {
        Shadows() = default;
        explicit Shadows(const CameraPicture& picture);

        ShadowResolution resolution = ShadowResolution::High;
        /// By `LightType`.
        std::array<int, 3> lights{};
    };

    /// The next draws have this material and these values. False when there is nothing to draw
    /// with, or a rehearsal doesn't want to see it now.
    bool Use(const MeshDraw& draw, const Shadows& shadows);

    /// The next draws are flat ones that lie over a picture.
    bool Use(const DrawList::Paint& paint);

    /// The next draw covers a whole picture with what the step's material makes of its source.
    bool Use(const CommandBuffer& commands, const CommandBuffer::Step& step);

    /// Adds all that `Use` would take.
    void Describe(const MeshDraw& draw, const Shadows& shadows, Recipe& recipe);

    void Describe(const DrawList::Paint& paint, Recipe& recipe);

    static void UseBlend(Shader::Blend blend);

    void Sweep() { programs_.Sweep(); }

private:
    MeshDraw DrawOf(const DrawList::Paint& paint) const;
    /// Null when there is none, or a rehearsal has no time for it in this frame.
    const Program* ProgramFor(const MeshDraw& draw, const Shadows& shadows);
    /// With `macros_`, and those that follow from the values: `find` gives that of a property.
    template <class Find>
    const Program* ProgramFor(const Shader& shader, const Find& find);
    /// Runs the program with these values. The texture comes before their main texture unless it is
    /// null. False when a rehearsal doesn't want to see that now.
    template <class Find>
    bool Use(const Program& program, const Texture* mainTexture, const Find& find);

    Textures& textures_;
    Rehearsal& rehearsal_;
    struct Programs {
        std::map<Program::Macros, Program> byMacros;
        /// Whether it asks what lies in shadow.
        std::optional<bool> showsShadows;
    };
    AssetCache<Programs> programs_;
    /// Of what lies over a picture without a material of its own.
    Ref<Material> plain_;
    /// Of the program that is looked for. It keeps its memory.
    Program::Macros macros_;
};

}  // namespace engine::opengl
