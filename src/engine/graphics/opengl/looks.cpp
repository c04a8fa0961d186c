#include "engine/graphics/opengl/looks.h"

namespace engine::opengl {

namespace {

const PropertyName mainTexture = "mainTexture";

/// Null stands for plain white.
const Texture* TextureOf(const MeshDraw& draw, const Program::Uniform& uniform) {
    if (draw.texture && uniform.name.id == mainTexture.id) return draw.texture.Get();
    const PropertyValue* value = draw.Find(uniform.name);
    const auto* texture = value ? std::get_if<Ref<Texture>>(value) : nullptr;
    return texture ? texture->Get() : nullptr;
}

void Describe(const PropertyValue& value, Recipe& recipe) {
    std::visit(
        [&]<class T>(const T& set) {
            if constexpr (std::is_same_v<T, std::vector<Vector4>>) {
                recipe.Add(std::span(set));
            } else if constexpr (!std::is_same_v<T, Ref<Texture>>) {
                recipe.Add(set);
            }
        },
        value);
}

}  // namespace

const Program* Looks::ProgramFor(const MeshDraw& draw, Shadows shadows) {
    if (!draw.material || !draw.material->shader()) return nullptr;
    const Shader& shader = *draw.material->shader();
    Program::Macros macros;
    if (shadows) macros.push_back("HAS_SHADOWS");
    if (shadows == ShadowResolution::Low) macros.push_back("COARSE_SHADOWS");
    for (const PropertyName option : shader.options()) {
        if (draw.Find(option) == shader.defaults().Find(option)) continue;
        macros.push_back("WITH_" + PropertyName::TextOf(option.id));
    }
    const auto [program, isNew] = programs_[shader].try_emplace(macros);
    if (isNew) program->second = Program(shader.name(), shader.source(), macros);
    return program->second ? &program->second : nullptr;
}

void Looks::Describe(const MeshDraw& draw, Shadows shadows, Recipe& recipe) {
    const Program* program = ProgramFor(draw, shadows);
    if (!program) return;
    recipe.Add(draw.material->shader()->handle());
    for (const Program::Uniform& uniform : program->uniforms()) {
        if (uniform.type == GL_SAMPLER_2D) {
            textures_.Describe(TextureOf(draw, uniform), recipe);
        } else if (const PropertyValue* value = draw.Find(uniform.name)) {
            opengl::Describe(*value, recipe);
        }
    }
}

bool Looks::Use(const MeshDraw& draw, Shadows shadows) {
    const Program* program = ProgramFor(draw, shadows);
    if (!program) return false;
    const Shader& shader = *draw.material->shader();
    program->Use();
    for (const Program::Uniform& uniform : program->uniforms()) {
        if (uniform.type == GL_SAMPLER_2D) {
            glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
            glBindTexture(GL_TEXTURE_2D, textures_.Get(TextureOf(draw, uniform)));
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
