#include "rendering/renderer_tint.h"

#include <utility>

namespace game {

using engine::Color;
using engine::Material;
using engine::MaterialPropertyBlock;
using engine::PropertyName;
using engine::Ref;
using engine::Renderer;

using Names = RendererTintProperties;

const PropertyName Names::TintColour = "tintColor";
const PropertyName Names::SecondTintColour = "secondTintColor";
const PropertyName Names::TintAmount = "tintAmount";
const PropertyName Names::SweepVector = "sweepVector";
const PropertyName Names::BaseColour = "color";
const PropertyName Names::HasRim = "hasRim";
const PropertyName Names::HasGrain = "hasGrain";
const PropertyName Names::MainTexture = "mainTexture";
const PropertyName Names::AccentColour = "accentColor";

Ref<RendererTint> RendererTint::AddTo(const Ref<engine::GameObject>& object) {
    auto renderers = object->GetComponentsInChildren<Renderer>();
    if (const auto own = object->GetComponent<Renderer>(); own && !object->activeInHierarchy()) {
        renderers = {own};
    }
    return AddTo(object, std::move(renderers));
}

Ref<RendererTint> RendererTint::AddTo(const Ref<engine::GameObject>& object,
                                      std::vector<Ref<Renderer>> renderers) {
    auto tint = object->AddComponent<RendererTint>();
    tint->renderers_ = std::move(renderers);
    tint->baseColors_ = tint->CaptureBaseColours();
    tint->accentColors_ = tint->CaptureAccentColours();
    return tint;
}

std::vector<Color> RendererTint::CaptureBaseColours() const {
    return CaptureColours(Names::BaseColour);
}
std::vector<Color> RendererTint::CaptureAccentColours() const {
    return CaptureColours(Names::AccentColour);
}

std::vector<Color> RendererTint::CaptureColours(PropertyName name) const {
    std::vector<Color> colors;
    for (const auto& renderer : renderers_) {
        const auto material = renderer->sharedMaterial();
        const bool hasColor = material && material->HasProperty(name);
        colors.push_back(hasColor ? material->GetColor(name) : Color::black);
    }
    return colors;
}

template <class Set>
void RendererTint::ChangeBlocks(Set set) {
    MaterialPropertyBlock block;
    for (size_t i = 0; i < renderers_.size(); ++i) {
        if (!renderers_[i]) continue;  // the renderer was destroyed
        renderers_[i]->GetPropertyBlock(block);
        set(block, i);
        renderers_[i]->SetPropertyBlock(block);
    }
}

void RendererTint::Apply(bool on) {
    const auto shown = [on](Color color) {
        color.a = on ? 1.0f : 0.0f;
        return color;
    };
    ChangeBlocks([&](MaterialPropertyBlock& block, size_t) {
        block.SetColor(Names::TintColour, shown(tintColor));
        block.SetColor(Names::SecondTintColour, shown(secondTintColor));
        block.SetFloat(Names::TintAmount, on ? amount : 0.0f);
        if (texture) block.SetTexture(Names::MainTexture, texture);
    });
}

void RendererTint::SetTexture(const Ref<engine::Texture>& newTexture) {
    texture = newTexture;
    if (!texture) return;
    ChangeBlocks([&](MaterialPropertyBlock& block, size_t) {
        block.SetTexture(Names::MainTexture, texture);
    });
}

void RendererTint::SetVectorLerp(float t) {
    constexpr float edgeWidth = 0.1f;
    const engine::Vector4 sweep{1.0f, 0.0f, lerpFrom + (lerpTo - lerpFrom) * t, edgeWidth};
    ChangeBlocks(
        [&](MaterialPropertyBlock& block, size_t) { block.SetVector(Names::SweepVector, sweep); });
}

void RendererTint::SetSwitches(bool on) {
    ChangeBlocks([&](MaterialPropertyBlock& block, size_t) {
        block.SetInt(Names::HasRim, on);
        block.SetInt(Names::HasGrain, on);
    });
}

void RendererTint::SetBaseColour(bool useOverride) {
    ChangeBlocks([&](MaterialPropertyBlock& block, size_t i) {
        block.SetColor(Names::BaseColour, useOverride ? overrideColor : baseColors_[i]);
    });
}

void RendererTint::SetAccentAlpha(float alpha) {
    ChangeBlocks([&](MaterialPropertyBlock& block, size_t i) {
        Color color = accentColors_[i];
        color.a = alpha;
        block.SetColor(Names::AccentColour, color);
    });
}

void RendererTint::SetMaterial(const Ref<Material>& material) {
    for (const auto& renderer : renderers_) {
        if (!renderer) continue;
        renderer->SetMaterials(std::vector(renderer->sharedMaterials().size(), material));
    }
}

}  // namespace game
