#include "rendering/image_effects/image_effect_feature.h"

namespace game {

void ImageEffectFeature::Create() {
    pass_ = std::make_unique<ImageEffectPass>(info_, renderPassEvent);
}

void ImageEffectFeature::AddRenderPasses(engine::ScriptableRenderer& renderer,
                                         const engine::RenderingData&) {
    renderer.EnqueuePass(*pass_);
}

void ImageEffectFeature::Describe(engine::Type<ImageEffectFeature>& type) {
    type.Base<engine::ScriptableRendererFeature>();
    type.Field("renderPassEvent", &ImageEffectFeature::renderPassEvent);
}

}  // namespace game
