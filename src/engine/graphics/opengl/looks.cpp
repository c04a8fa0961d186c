#include "engine/graphics/opengl/looks.h"

namespace engine::opengl {

namespace {

const PropertyName mainTexture = "mainTexture";

}  // namespace

bool Looks::Use(const MeshDraw& draw, bool hasShadows) {
    if (!draw.material || !draw.material->shader()) return false;
    const Shader& shader = *draw.material->shader();
    std::optional<Program>& program = programs_[shader][hasShadows];
    if (!program) {
        program.emplace(shader.name(), shader.source(),
                        hasShadows ? Program::Macros{"HAS_SHADOWS"} : Program::Macros{});
    }
    if (!*program) return false;

    program->Use();
    for (const Program::Uniform& uniform : program->uniforms()) {
        if (uniform.type == GL_SAMPLER_2D) {
            UseTexture(draw, uniform);
        } else if (const PropertyValue* value = draw.Find(uniform.name)) {
            uniform.Set(*value);
        }
    }

    UseBlend(shader.blend());
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    // A fading thing still hides its own inside.
    glDepthMask(shader.blend() == Shader::Blend::None || shader.blend() == Shader::Blend::Fade);
    if (shader.isTwoSided()) {
        glDisable(GL_CULL_FACE);
    } else {
        glEnable(GL_CULL_FACE);
    }
    return true;
}

void Looks::UseTexture(const MeshDraw& draw, const Program::Uniform& uniform) {
    Ref<Texture> texture;
    if (uniform.name.id == mainTexture.id) texture = draw.texture;
    if (const PropertyValue* value = texture ? nullptr : draw.Find(uniform.name)) {
        if (const auto* set = std::get_if<Ref<Texture>>(value)) texture = *set;
    }
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
    glBindTexture(GL_TEXTURE_2D, textures_.Get(texture.Get()));
}

void Looks::UseBlend(Shader::Blend blend) {
    switch (blend) {
        case Shader::Blend::None: glDisable(GL_BLEND); return;
        case Shader::Blend::Add: glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE, GL_ZERO, GL_ONE); break;
        case Shader::Blend::Alpha:
        case Shader::Blend::Fade:
            glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE,
                                GL_ONE_MINUS_SRC_ALPHA);
            break;
    }
    glEnable(GL_BLEND);
}

}  // namespace engine::opengl
