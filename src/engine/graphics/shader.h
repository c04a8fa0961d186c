#pragma once

#include <string_view>

#include "engine/graphics/properties.h"

namespace engine {

/// What draws a material: a GLSL file of `content/shaders`. Its uniforms are the material's
/// properties, with the values that the file gives them as defaults.
class Shader : public Asset {
public:
    /// Null when there is none of this name.
    static Ref<Shader> Find(std::string_view name);
    static int PropertyToID(std::string_view name) { return PropertyName(name).id; }

    /// Values for all shaders. A material's own value comes first.
    static Properties& globals();

    bool HasProperty(PropertyName name) const { return defaults_.Find(name) != nullptr; }
    const Properties& defaults() const { return defaults_; }

private:
    Properties defaults_;
};

}  // namespace engine
