#pragma once

#include "rendering/image_effects/image_effect_pass.h"

namespace game {

/// Applies one of the effects in `ImageEffectList` to the images of cameras, with the settings of
/// the volumes that affect each camera. Pipeline assets list the features: `features:
/// {RainFeature: {}, MistFeature: {}}`.
class ImageEffectFeature : public engine::ScriptableRendererFeature {
public:
    explicit ImageEffectFeature(const ImageEffectInfo& info) : info_(info) {}

    /// When the effect is drawn within a frame. A change takes effect at the next call of `Create`.
    engine::RenderPassEvent renderPassEvent =
        engine::RenderPassEvent::BeforeRenderingPostProcessing;

    void Create() override;
    void AddRenderPasses(engine::ScriptableRenderer& renderer,
                         const engine::RenderingData& data) override;

    static void Describe(engine::Type<ImageEffectFeature>& type);

private:
    const ImageEffectInfo& info_;
    std::unique_ptr<ImageEffectPass> pass_;
};

}  // namespace game
