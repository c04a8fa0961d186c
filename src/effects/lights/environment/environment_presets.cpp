#include "effects/lights/environment/environment_presets.h"

#include "effects/lights/environment/environment_preset.h"
#include "effects/lights/names.h"
#include "engine/audio/audio_source.h"
#include "engine/graphics/camera.h"
#include "engine/object/describe.h"

namespace game {

using engine::Color;
using engine::Material;
using engine::PropertyName;
using engine::Ref;

namespace {

// The tables `layerColors` and `layerNumbers` list the uniforms of `landscape.glsl`, each with the
// field of `EnvironmentLayer` from which `Apply` sets it.
struct LayerColor {
    PropertyName name;
    Color EnvironmentLayer::*value;
};
struct LayerNumber {
    PropertyName name;
    float EnvironmentLayer::*value;
};
const LayerColor layerColors[] = {{"baseColor", &EnvironmentLayer::baseColor},
                                  {"patchColor", &EnvironmentLayer::patchColor},
                                  {"coverColor", &EnvironmentLayer::coverColor},
                                  {"rimColor", &EnvironmentLayer::rimColor}};
const PropertyName cover = "cover";
const LayerNumber layerNumbers[] = {{"patches", &EnvironmentLayer::patches},
                                    {"roughness", &EnvironmentLayer::roughness},
                                    {cover, &EnvironmentLayer::cover},
                                    {"frost", &EnvironmentLayer::frost},
                                    {"coverSoftness", &EnvironmentLayer::coverSoftness},
                                    {"coverSlope", &EnvironmentLayer::coverSlope},
                                    {"grain", &EnvironmentLayer::grain},
                                    {"shade", &EnvironmentLayer::shade}};
const PropertyName skyColor = "skyColor";
const PropertyName haze = "haze";
const PropertyName flakes = "flakes";
const PropertyName clouds = "clouds";

struct Weather {
    float cover, clouds, haze;
};
constexpr Weather weathers[] = {
    {0.0f, 0.0f, 0.0f}, {0.05f, 0.1f, 0.08f}, {0.25f, 0.5f, 0.25f}, {0.6f, 0.75f, 0.5f}};

void SetAll(const std::vector<Ref<Material>>& materials, PropertyName name, float value) {
    for (const auto& material : materials) {
        if (material) material->SetFloat(name, value);
    }
}

}  // namespace

void EnvironmentPresets::SetUp() {
    if (isSetUp_) return;
    isSetUp_ = true;
    reflectionProbes_ = FindObjectsOfType<engine::ReflectionProbe>();
    if (!ambienceRoot) return;
    ambienceLights_ = ambienceRoot->GetComponentsInChildren<engine::Light>();
    ambienceAnimations_ = ambienceRoot->GetComponentsInChildren<engine::Animation>();
}

void EnvironmentPresets::Apply(int index) {
    SetUp();
    const auto& [layers, globals] = EnvironmentPreset::all().at(static_cast<size_t>(index));
    for (size_t i = 0; i < std::min(layers.size(), layerMaterials.size()); ++i) {
        const auto& material = layerMaterials[i];
        if (!material) continue;
        for (const auto& [name, value] : layerColors) material->SetColor(name, layers[i].*value);
        for (const auto& [name, value] : layerNumbers) material->SetFloat(name, layers[i].*value);
    }
    if (environmentMaterial) {
        environmentMaterial->SetColor(skyColor, globals.skyColor);
        environmentMaterial->SetFloat(haze, globals.haze);
        environmentMaterial->SetFloat(flakes, globals.flakes);
        environmentMaterial->SetFloat(clouds, globals.clouds);
    }
    SetLevelMaterials(layers[0].cover);
    for (const auto& probe : reflectionProbes_) {
        if (probe) probe->RenderProbe();
    }
}

void EnvironmentPresets::SetIntensityLevel(int level) {
    const Weather weather = level >= 1 && level <= 3 ? weathers[level] : weathers[0];
    SetAll(layerMaterials, cover, weather.cover);
    SetAll(levelMaterials, cover, weather.cover);
    if (!environmentMaterial) return;
    environmentMaterial->SetFloat(haze, weather.haze);
    environmentMaterial->SetFloat(flakes, weather.cover);
    environmentMaterial->SetFloat(clouds, weather.clouds);
}

void EnvironmentPresets::SetLevelMaterials(float layerCover) {
    SetAll(levelMaterials, cover, layerCover + 0.2f);
}

void EnvironmentPresets::SetAmbience(bool on) {
    SetUp();
    for (const auto& light : ambienceLights_) {
        if (light) light->SetEnabled(on);
    }
    for (const auto& animation : ambienceAnimations_) {
        if (!animation) continue;
        if (on) {
            animation->Play();
        } else {
            animation->Stop();
        }
    }
    if (emissiveMaterial) {
        emissiveMaterial->SetColor(EffectProperties::GlowColor,
                                   on ? Color(8.0f, 1.76f, 0.0f, 8.0f) : Color::black);
    }
    const auto sound = GetComponent<engine::AudioSource>();
    if (!sound) return;
    if (on) {
        sound->Play();
    } else {
        sound->Stop();
    }
}

void EnvironmentPresets::SetToggle(bool on) {
    if (toggleTarget) toggleTarget->SetEnabled(on);
}

void EnvironmentPresets::SetProfile(int index) {
    const auto camera = engine::Camera::main();
    const auto volume = camera ? camera->GetComponent<engine::Volume>() : nullptr;
    if (volume) volume->SetProfile(profiles.at(static_cast<size_t>(index)));
}

void EnvironmentPresets::Describe(engine::Type<EnvironmentPresets>& type) {
    type.Base<Behaviour>();
    type.Field("layerMaterials", &EnvironmentPresets::layerMaterials);
    type.Field("environmentMaterial", &EnvironmentPresets::environmentMaterial);
    type.Field("levelMaterials", &EnvironmentPresets::levelMaterials);
    type.Field("ambienceRoot", &EnvironmentPresets::ambienceRoot);
    type.Field("emissiveMaterial", &EnvironmentPresets::emissiveMaterial);
    type.Field("toggleTarget", &EnvironmentPresets::toggleTarget);
    type.Field("profiles", &EnvironmentPresets::profiles);
    type.OnStart(&EnvironmentPresets::SetUp);
}

}  // namespace game
