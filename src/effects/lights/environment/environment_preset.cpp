#include "effects/lights/environment/environment_preset.h"

namespace game {

namespace {

/// Converts a number of the form 0xRRGGBB to a colour.
constexpr engine::Color Rgb(uint32_t digits) {
    const auto byte = [=](int place) { return static_cast<uint8_t>(digits >> 8 * place); };
    return engine::Color32{byte(2), byte(1), byte(0)};
}

struct LayerColors {
    uint32_t base, patch, rim;
};

/// Returns a landscape without ice. `cover` is the colour of its snow; `ground`, `rocks` and
/// `hills` are the colours of its three layers, from near to far. The sky gets the base colour of
/// `hills`.
constexpr EnvironmentPreset Open(uint32_t cover, const LayerColors& ground,
                                 const LayerColors& rocks, const LayerColors& hills) {
    const auto layer = [=](const LayerColors& colors, float roughness) {
        return EnvironmentLayer{.baseColor = Rgb(colors.base),
                                .patchColor = Rgb(colors.patch),
                                .coverColor = Rgb(cover),
                                .rimColor = Rgb(colors.rim),
                                .patches = 0.4f,
                                .roughness = roughness,
                                .cover = 0.05f,
                                .frost = 0.0f,
                                .coverSoftness = 0.3f,
                                .coverSlope = 0.68f,
                                .grain = 0.18f,
                                .shade = 0.5f};
    };
    return {{layer(ground, 0.95f), layer(rocks, 0.9f), layer(hills, 0.85f)},
            {Rgb(hills.base), 0.08f, 0.118f, 0.1f}};
}

/// Returns a frozen landscape. `ice` contains the colours of the nearest and the farthest layer,
/// `rocks` those of the layer between them.
constexpr EnvironmentPreset Frozen(uint32_t sky, uint32_t cover, const LayerColors& ice,
                                   const LayerColors& rocks) {
    const auto layer = [=](const LayerColors& colors, float patches, float roughness,
                           float coverShare, float coverSlope, float grain) {
        return EnvironmentLayer{.baseColor = Rgb(colors.base),
                                .patchColor = Rgb(colors.patch),
                                .coverColor = Rgb(cover),
                                .rimColor = Rgb(colors.rim),
                                .patches = patches,
                                .roughness = roughness,
                                .cover = coverShare,
                                .frost = 1.0f,
                                .coverSoftness = 0.1f,
                                .coverSlope = coverSlope,
                                .grain = grain,
                                .shade = 0.5f};
    };
    return {
        {layer(ice, 0.2f, 0.85f, 0.01f, 0.36f, 0.3f), layer(rocks, 0.2f, 0.55f, 0.05f, 0.5f, 0.18f),
         layer(ice, 0.45f, 0.95f, 0.01f, 0.45f, 0.18f)},
        {Rgb(sky), 0.08f, 0.118f, 0.1f}};
}

constexpr uint32_t snow = 0xC3CFDD;

}  // namespace

const std::array<EnvironmentPreset, 4>& EnvironmentPreset::all() {
    static constexpr std::array presets{
        Open(snow, {0x3A4A3C, 0x55683E, 0x7FA2B8}, {0x4B535C, 0x66706A, 0x86A6C8},
             {0x24384A, 0x2E4A52, 0x5F86A6}),
        Frozen(0x30465C, 0xE6EEF6, {0x6F8CA4, 0x9AB6C8, 0xBFE0F4}, {0x4A5C70, 0x7C94A8, 0xA8CCE4}),
        Open(snow, {0x4A3630, 0x7A4A30, 0xC07850}, {0x4C4444, 0x6C5048, 0xB08068},
             {0x3C2A30, 0x54343A, 0x9A5C50}),
        Open(snow, {0x3C3A54, 0x5C5478, 0xA088C8}, {0x48465E, 0x6A6488, 0xA898D0},
             {0x342E50, 0x443C66, 0x8878B8}),
    };
    return presets;
}

}  // namespace game
