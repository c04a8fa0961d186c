#pragma once

#include "engine/graphics/passes/pipeline_asset.h"
#include "engine/object/behaviour.h"

namespace game {

/// Has all cameras draw as its pipeline asset says, also when it has gone. Without one nothing
/// changes.
class PipelineAssetSwitch : public engine::Behaviour {
public:
    engine::Ref<engine::RenderPipelineAsset> pipelineAsset;

    /// Runs when it wakes, even switched off, and whenever it is switched on.
    void Apply();

    static void Describe(engine::Type<PipelineAssetSwitch>& type);
};

}  // namespace game
