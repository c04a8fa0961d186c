#pragma once

#include "engine/graphics/assets/shader.h"

namespace engine {

struct MaterialCopy;

/// How a thing looks: a shader and values for it.
class Material : public Asset, public Properties {
public:
    /// Without a shader it draws nothing.
    explicit Material(Ref<Shader> shader) : shader_(shader) {}

    const Ref<Shader>& shader() const { return shader_; }
    /// The values stay.
    void SetShader(Ref<Shader> shader) { shader_ = shader; }

    /// What was set, else the shader's default.
    Color GetColor(PropertyName name) const;
    bool HasProperty(PropertyName name) const { return shader_ && shader_->HasProperty(name); }

    Color color() const { return GetColor("color"); }
    void SetColor(const Color& color) { Properties::SetColor("color", color); }
    using Properties::SetColor;

    Ref<Texture> mainTexture() const { return Get<Ref<Texture>>("mainTexture"); }
    void SetMainTexture(Ref<Texture> texture) { SetTexture("mainTexture", texture); }

    /// The part of the texture that shows: its lower left corner and size, as shares.
    Vector2 mainTextureOffset() const;
    void SetMainTextureOffset(const Vector2& offset) { SetTextureOffset("mainTexture", offset); }
    Vector2 mainTextureScale() const;
    void SetMainTextureScale(const Vector2& scale) { SetTextureScale("mainTexture", scale); }
    void SetTextureOffset(PropertyName texture, const Vector2& offset);
    void SetTextureScale(PropertyName texture, const Vector2& scale);

    /// One of the shader's keywords.
    void SetKeyword(PropertyName keyword, bool on) { SetInt(keyword, on ? 1 : 0); }

    /// Has `GL` draw with it. Lines know only the first pass, 0.
    void SetPass(int pass);

    /// Takes over all values, not the shader.
    void CopyPropertiesFromMaterial(const Material& other) { Properties::operator=(other); }

    std::unique_ptr<Asset> Copy() const override;

    /// Set when a renderer has made it for itself.
    std::weak_ptr<MaterialCopy> asCopy;

private:
    Ref<Shader> shader_;
};

/// A material that belongs to the renderers that have shown it: it is destroyed with the last.
struct MaterialCopy {
    MaterialCopy(Ref<Material> material, Handle madeFor) : material(material), madeFor(madeFor) {}
    MaterialCopy(const MaterialCopy&) = delete;
    ~MaterialCopy() { Object::DestroyImmediate(material); }

    Ref<Material> material;
    Handle madeFor;
};

}  // namespace engine
