#pragma once

#include <string_view>
#include <vector>

#include "engine/graphics/assets/properties.h"
#include "engine/graphics/opengl/owned.h"

namespace engine {
class Shader;
}

namespace engine::opengl {

/// A shader as the device runs it.
class Program {
public:
    /// Without one nothing is drawn.
    Program() = default;
    /// Macros that a shader asks for with `#ifdef`.
    using Macros = std::vector<std::string>;

    /// A shader that the device refuses is a logged error. Without a graphics card both sides of an
    /// `if` cost their time, so what a whole picture does without is left out by a macro.
    explicit Program(const Shader& shader, const Macros& macros = {});
    /// One of `content/shaders` that the engine itself draws with. It must be there.
    static Program Own(std::string_view name, const Macros& macros = {});
    Program(Program&& other) noexcept { *this = std::move(other); }
    Program& operator=(Program&& other) noexcept;
    ~Program();

    explicit operator bool() const { return id_ != 0; }
    void Use() const { glUseProgram(id_); }

    struct Uniform {
        PropertyName name;
        GLint location;
        GLenum type;
        /// Where its texture is bound, if it is one.
        int unit;

        void Set(const PropertyValue& value) const;
    };
    const std::vector<Uniform>& uniforms() const { return uniforms_; }
    GLint Find(const char* uniform) const { return glGetUniformLocation(id_, uniform); }
    /// Binds a texture for the program in use. Each of its textures has a place of its own, from 0
    /// on.
    void UseTexture(const char* uniform, int place, GLuint texture) const;

    /// Where the values of the picture and its shadow maps are bound, for all programs.
    static constexpr GLuint pictureBinding = 0;
    static constexpr int shadowUnit = 0;
    /// The textures of a program follow from here on, in the order of its uniforms.
    static constexpr int firstUnit = 1;

private:
    /// Finds out what values it takes, and gives each texture its unit.
    void BindUniforms();

    GLuint id_ = 0;
    std::vector<Uniform> uniforms_;
};

}  // namespace engine::opengl
