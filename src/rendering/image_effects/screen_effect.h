#pragma once

#include <memory>

#include "engine/graphics/passes/pipeline_asset.h"
#include "engine/graphics/volume/volume_profile.h"

namespace game {

enum class ScreenEffectResolution { Half = 0, Full = 1 };

/// Effects on the whole screen: things rush by, the edges freeze, colors fade. Each of the three
/// shows while its amount is above 0.
class ScreenEffectVolume : public engine::VolumeComponent {
public:
    /// `Half` is cheaper, and softer.
    engine::VolumeParameter<ScreenEffectResolution> resolution{this, ScreenEffectResolution::Full};

    /// 1 leaves no color.
    engine::VolumeParameter<float> greyness{this, 0.0f};

    engine::VolumeParameter<engine::Color> frostColor{this, engine::Color::white};
    /// 0.5 freezes half the way to the middle.
    engine::VolumeParameter<float> frost{this, 0.0f};
    /// How many crystals lie between bottom and top.
    engine::VolumeParameter<float> frostCrystals{this, 10.0f};
    engine::VolumeParameter<float> frostThickness{this, 1.0f};
    /// How much it bends what lies behind.
    engine::VolumeParameter<float> frostBend{this, 1.0f};
    engine::VolumeParameter<float> frostSharpness{this, 10.0f};

    /// Switches the rush on; `rushStrength` says how much there is.
    engine::VolumeParameter<float> rush{this, 0.0f};
    engine::VolumeParameter<engine::Color> rushColor{this, engine::Color::white};
    /// Where all comes from, as a share of the picture.
    engine::VolumeParameter<engine::Vector2> rushCenter{this, {0.5f, 0.5f}};
    engine::VolumeParameter<float> rushStrength{this, 0.0f};
    /// How fast it grows towards the edges.
    engine::VolumeParameter<float> rushGrowth{this, 1.0f};
    engine::VolumeParameter<float> rushTwist{this, 0.0f};
    /// Pixels by which all is drawn out besides.
    engine::VolumeParameter<engine::Vector2> rushDirection{this, {0.0f, 0.0f}};

    static void Describe(engine::Type<ScreenEffectVolume>& type);
};

/// Draws it for cameras with `renderPostProcessing`: first the rush, then frost, then greyness.
class ScreenEffectPass : public engine::ScriptableRenderPass {
public:
    ScreenEffectPass()
        : ScriptableRenderPass(engine::RenderPassEvent::BeforeRenderingPostProcessing) {}

    /// Makes the materials, unless there are some or a shader is missing. Without them the picture
    /// stays as it is.
    void Setup();
    void Execute(engine::CommandBuffer& commands, const engine::RenderingData& data) override;

private:
    /// All three, or none.
    std::unique_ptr<engine::Material> greyness_;
    std::unique_ptr<engine::Material> frost_;
    std::unique_ptr<engine::Material> rush_;
};

class ScreenEffectFeature : public engine::ScriptableRendererFeature {
public:
    void Create() override { pass_ = std::make_unique<ScreenEffectPass>(); }
    void AddRenderPasses(engine::ScriptableRenderer& renderer,
                         const engine::RenderingData& data) override;

    static void Describe(engine::Type<ScreenEffectFeature>& type) {
        type.Base<ScriptableRendererFeature>();
    }

private:
    std::unique_ptr<ScreenEffectPass> pass_;
};

}  // namespace game
