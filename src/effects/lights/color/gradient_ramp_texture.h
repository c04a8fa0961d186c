#pragma once

#include "engine/graphics/assets/texture.h"
#include "engine/graphics/renderer.h"
#include "engine/math/gradient.h"

namespace game {

/// Gives a gradient to materials as a texture, their `ramp`.
class GradientRampTexture : public engine::Behaviour {
public:
    enum class UpdateMode {
        AtStart = 0,
        /// Also in each frame, to try colors out.
        Always = 1,
        WhenAsked = 2,
    };

    engine::Gradient gradient;
    std::vector<engine::Ref<engine::Renderer>> renderers;
    UpdateMode updateMode = UpdateMode::AtStart;
    /// Of the texture, in pixels. The first one that it makes is kept.
    int rampWidth = 256;
    int rampHeight = 64;
    /// Below the folder of the game's data.
    std::string exportFolder = "ramps";

    void ApplyToRenderers();
    /// Writes the texture to a PNG file of a random number. One that is made only for this is 64
    /// pixels high.
    void ExportPng();

    static void Describe(engine::Type<GradientRampTexture>& type);

private:
    void Start();
    void Update();
    void OnDestroy() { Destroy(texture_); }
    /// The height is that of a new texture.
    void BakeRamp(int height);

    engine::Ref<engine::Texture2D> texture_;
};

/// A gradient that is kept as data: `content/data/effects/NAME.yaml`. Whoever uses one reads the
/// settings as they fit.
class GradientRampAsset : public engine::ScriptableObject {
public:
    engine::Gradient gradient;
    /// Of the colors that a stepped ramp has.
    int count = 16;
    bool isStepped = false;
    /// Beyond its ends it goes on with the last color; otherwise it begins anew.
    bool isClamped = true;

    static void Describe(engine::Type<GradientRampAsset>& type);
};

}  // namespace game
