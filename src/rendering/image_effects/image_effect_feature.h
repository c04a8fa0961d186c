#pragma once

#include "rendering/image_effects/image_effect_pass.h"

namespace game {

/// Has one of the effects change what cameras show, as their volumes say. A pipeline asset lists
/// it: `features: {RainFeature: {}, MistFeature: {}}`.
class ImageEffectFeature : public engine::ScriptableRendererFeature {
public:
    explicit ImageEffectFeature(const ImageEffectInfo& info) : info_(info) {}

    /// Holds from the next `Create` on.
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
