#include "effects/lights/color/hsv_color.h"

#include "engine/graphics/light.h"
#include "engine/graphics/renderer.h"
#include "engine/particles/particle_system.h"

namespace game {

using engine::Color;
using engine::GameObject;
using engine::Material;
using engine::PropertyName;
using engine::Ref;

const std::array<PropertyName, 10> HsvColor::colorProperties{
    "color",     "emission", "tintColor", "secondTintColor", "accentColor",
    "glowColor", "rimColor", "coreColor", "edgeColor",       "veinColor"};

HsvColor HsvColor::FromColor(const Color& color) {
    const auto [h, s, v] = Color::RGBToHSV(color);
    return {h, s, v > 0.0f ? v : 0.0f, color.a};
}

Color HsvColor::ToColor(const HsvColor& color) {
    Color shown = Color::HSVToRGB(color.h, color.s, color.v, false);
    shown.a = color.a;
    return shown;
}

Color HsvColor::WithHue(const Color& color, float hue) {
    const float brightness = std::max({color.r, color.g, color.b, 0.0001f});
    const HsvColor pure = FromColor(color * (1.0f / brightness));
    Color shown = ToColor({hue, pure.s, pure.v, color.a}) * brightness;
    shown.a = color.a;
    return shown;
}

void HsvColor::ShiftMaterialColor(Material& material, PropertyName name, float hue) {
    material.SetColor(name, WithHue(material.GetColor(name), hue));
}

void HsvColor::SetMaterialAlpha(Material& material, PropertyName name, float alpha) {
    Color color = material.GetColor(name);
    color.a = alpha;
    material.SetColor(name, color);
}

namespace {

/// Returns `color` with the given hue. Unlike `WithHue`, clamps red, green and blue to 1.
Color WithPlainHue(const Color& color, float hue) {
    HsvColor hsv = HsvColor::FromColor(color);
    hsv.h = hue;
    return HsvColor::ToColor(hsv);
}

/// Returns a copy of the gradient whose first key has the given hue. To the hue of each later key,
/// adds the original distance (never negative) between the hues of the first two keys.
engine::Gradient Recolored(const engine::Gradient& gradient, float hue) {
    auto keys = gradient.colorKeys();
    const float shift =
        std::abs(HsvColor::FromColor(keys[1].color).h - HsvColor::FromColor(keys[0].color).h);
    keys[0].color = WithPlainHue(keys[0].color, hue);
    for (size_t i = 1; i < keys.size(); ++i) {
        const float own = HsvColor::FromColor(keys[i].color).h;
        keys[i].color = WithPlainHue(keys[i].color, engine::Mathf::Repeat(own + shift, 1.0f));
    }
    engine::Gradient shown;
    shown.SetKeys(std::move(keys), gradient.alphaKeys());
    return shown;
}

}  // namespace

void HsvColor::SetHue(const Ref<GameObject>& root, float hue) {
    // Projectors and particle trails need no code of their own: a projector is a renderer, and the
    // material of trails belongs to the particle system's renderer.
    for (const auto& renderer : root->GetComponentsInChildren<engine::Renderer>(true)) {
        for (const auto& material : renderer->materials()) {
            if (!material) continue;
            for (const PropertyName name : colorProperties) {
                if (material->HasProperty(name)) ShiftMaterialColor(*material, name, hue);
            }
        }
    }
    for (const auto& light : root->GetComponentsInChildren<engine::Light>(true)) {
        light->color = WithPlainHue(light->color, hue);
    }
    for (const auto& system : root->GetComponentsInChildren<engine::ParticleSystem>(true)) {
        system->main.startColor = WithPlainHue(system->main.startColor.Evaluate(0.0f), hue);
        auto& overLife = system->colorOverLifetime;
        if (overLife.hasGradient() && overLife.gradient().colorKeys().size() > 1) {
            overLife.SetGradient(Recolored(overLife.gradient(), hue));
        }
    }
}

}  // namespace game
