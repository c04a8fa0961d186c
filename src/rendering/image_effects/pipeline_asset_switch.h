#pragma once

#include "engine/graphics/passes/pipeline_asset.h"
#include "engine/object/behaviour.h"

namespace game {

/// Makes the cameras use `pipelineAsset`. They keep using it after this component is destroyed.
/// Does nothing if the asset is null.
class PipelineAssetSwitch : public engine::Behaviour {
public:
    engine::Ref<engine::RenderPipelineAsset> pipelineAsset;

    /// Makes the cameras use `pipelineAsset` now. Called in `Awake`, even if the component is
    /// disabled, and whenever the component is enabled.
    void Apply();

    static void Describe(engine::Type<PipelineAssetSwitch>& type);
};

}  // namespace game
