#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/properties.h"

namespace engine {

/// What draws a material: a GLSL file of `content/shaders`. Its uniforms are the material's
/// properties; what the file sets them to are their defaults.
class Shader : public Asset {
public:
    /// Null when there is none of this name, or no more.
    static Ref<Shader> Find(std::string_view name);
    static int PropertyToID(std::string_view name) { return PropertyName(name).id; }

    /// Values for all shaders; a material's own come first.
    static Properties& globals();

    explicit Shader(std::string source);

    bool HasProperty(PropertyName name) const { return defaults_.Find(name) != nullptr; }
    const Properties& defaults() const { return defaults_; }

    /// How it changes what was drawn before: `#pragma blend alpha` in its file.
    enum class Blend {
        /// Hides it.
        None,
        /// Hides it as far as its own alpha says.
        Alpha,
        /// Adds light to it.
        Add,
        /// As `Alpha` while the material's color isn't opaque, else as `None`: things of this kind
        /// can fade.
        Fade,
    };
    Blend blend() const { return blend_; }
    /// Shows triangles from behind as well: `#pragma cull off`.
    bool isTwoSided() const { return isTwoSided_; }

    /// Properties of which most things keep the default: `#pragma option NAME`. What sets them is
    /// drawn by a program of its own that sees the macro `WITH_NAME`, so all else does without the
    /// work that they make.
    const std::vector<PropertyName>& options() const { return options_; }

    /// The whole text, with all that it includes.
    const std::string& source() const { return source_; }

private:
    void ReadUniform(std::string_view line);
    void ReadPragma(std::string_view line);

    std::string source_;
    Properties defaults_;
    Blend blend_ = Blend::None;
    bool isTwoSided_ = false;
    std::vector<PropertyName> options_;
};

}  // namespace engine
