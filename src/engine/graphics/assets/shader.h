#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/assets/properties.h"
#include "engine/object/asset.h"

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
    /// For all materials that don't say for themselves.
    static void SetKeyword(PropertyName keyword, bool on) { globals().SetInt(keyword, on ? 1 : 0); }

    /// From this line of the source on, it holds these of a file.
    struct Part {
        int start;
        std::string file;
        int line;
    };
    explicit Shader(std::string source, std::vector<Part> parts = {});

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
    /// Of one of several programs: `#pragma blend alpha 2`. Without that, as the others.
    Blend blend(int pass) const;
    /// Shows triangles from behind as well: `#pragma cull off`.
    bool isTwoSided() const { return isTwoSided_; }

    /// Properties of which most things keep the default: `#pragma option NAME`. What sets them is
    /// drawn by a program of its own that sees the macro `WITH_NAME`, so all else does without the
    /// work that they make.
    const std::vector<PropertyName>& options() const { return options_; }

    /// Ways to draw that a material, or all of them, switch on and off: `#pragma keyword NAME`.
    /// While it is on, the macro `NAME` is defined.
    const std::vector<PropertyName>& keywords() const { return keywords_; }

    /// A shader for whole pictures may have several programs: `#pragma passes 3`. The macro `PASS`
    /// tells them apart.
    int passCount() const { return passCount_; }

    /// The whole text, with all that it includes.
    const std::string& source() const { return source_; }
    /// File and line from which a line of the source comes: "include/noise.glsl:12".
    std::string PlaceOf(int line) const;

private:
    void ReadUniform(std::string_view line);
    /// False when it means nothing.
    bool ReadPragma(std::string_view line);

    std::string source_;
    std::vector<Part> parts_;
    Properties defaults_;
    Blend blend_ = Blend::None;
    bool isTwoSided_ = false;
    std::vector<PropertyName> options_;
    std::vector<PropertyName> keywords_;
    int passCount_ = 1;
    std::vector<std::pair<int, Blend>> passBlends_;
};

}  // namespace engine
