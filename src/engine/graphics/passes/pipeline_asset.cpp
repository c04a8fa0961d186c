#include "engine/graphics/passes/pipeline_asset.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Pipeline {
    Ref<RenderPipelineAsset> current;
};

}  // namespace

void ScriptableRenderer::EnqueuePass(ScriptableRenderPass& pass) {
    const auto place = std::upper_bound(
        passes_.begin(), passes_.end(), pass.renderPassEvent(),
        [](RenderPassEvent event, auto* other) { return event < other->renderPassEvent(); });
    passes_.insert(place, &pass);
}

void ScriptableRenderer::Execute(CommandBuffer& commands, const RenderingData& data) {
    for (ScriptableRenderPass* pass : passes_) pass->Execute(commands, data);
    passes_.clear();
}

void RenderPipelineAsset::Render(CommandBuffer& commands, const RenderingData& data) {
    for (; createdCount_ < features_.size(); ++createdCount_) features_[createdCount_]->Create();
    for (auto& feature : features_) feature->AddRenderPasses(renderer_, data);
    renderer_.Execute(commands, data);
}

ScriptableRendererFeature& RenderPipelineAsset::Add(const TypeInfo& type) {
    for (auto& feature : features_) {
        if (&feature->type() == &type) return *feature;
    }
    features_.emplace_back(static_cast<ScriptableRendererFeature*>(type.make().release()));
    features_.back()->SetType(type);
    return *features_.back();
}

const Ref<RenderPipelineAsset>& GraphicsSettings::defaultRenderPipeline() {
    return State<Pipeline>().current;
}

void GraphicsSettings::SetDefaultRenderPipeline(Ref<RenderPipelineAsset> pipeline) {
    State<Pipeline>().current = std::move(pipeline);
}

}  // namespace engine
