#include "engine/content/types.h"

#include "engine/graphics/passes/pipeline_asset.h"

namespace engine {

static const TypeList pipelines([] { Types::Add<RenderPipelineAsset>(); });

}  // namespace engine
