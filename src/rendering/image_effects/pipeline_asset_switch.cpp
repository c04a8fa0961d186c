#include "rendering/image_effects/pipeline_asset_switch.h"

namespace game {

void PipelineAssetSwitch::Apply() {
    if (pipelineAsset) engine::GraphicsSettings::SetDefaultRenderPipeline(pipelineAsset);
}

void PipelineAssetSwitch::Describe(engine::Type<PipelineAssetSwitch>& type) {
    type.Base<Behaviour>();
    type.Field("pipelineAsset", &PipelineAssetSwitch::pipelineAsset);
    type.OnAwake(&PipelineAssetSwitch::Apply);
    type.OnEnable(&PipelineAssetSwitch::Apply);
}

}  // namespace game
