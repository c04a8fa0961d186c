#pragma once

#include <memory>
#include <vector>

#include "engine/content/owned_data.h"
#include "engine/graphics/passes/command_buffer.h"

namespace engine {

class Camera;

/// When a pass comes: lower ones first, equal ones in the order in which they were added.
enum class RenderPassEvent {
    AfterRenderingTransparents = 500,
    /// Glow, blur and all else that a camera's picture gets come after it.
    BeforeRenderingPostProcessing = 550,
};

/// What passes know of the picture that they change.
struct RenderingData {
    const Camera& camera;
    /// The light that the camera has caught. Passes read it, and leave there what they make of it.
    Ref<RenderTexture> cameraColorTarget;
};

/// Changes what a camera shows, before it becomes colors.
class ScriptableRenderPass {
public:
    explicit ScriptableRenderPass(RenderPassEvent event) : renderPassEvent_(event) {}
    virtual ~ScriptableRenderPass() = default;

    RenderPassEvent renderPassEvent() const { return renderPassEvent_; }

    /// Adds its steps for this camera and frame. One that adds none costs nothing.
    virtual void Execute(CommandBuffer& commands, const RenderingData& data) = 0;

private:
    RenderPassEvent renderPassEvent_;
};

/// Collects the passes for one picture.
class ScriptableRenderer {
public:
    /// The pass must last until the picture is taken.
    void EnqueuePass(ScriptableRenderPass& pass);

    /// Runs them in their order, and forgets them.
    void Execute(CommandBuffer& commands, const RenderingData& data);

private:
    std::vector<ScriptableRenderPass*> passes_;
};

/// Adds passes to the pictures of all cameras.
class ScriptableRendererFeature : public ScriptableObject {
public:
    /// Makes its passes, once, before the first picture. Whoever changes later what they are made
    /// with calls it again.
    virtual void Create() = 0;
    /// Comes for each camera and frame.
    virtual void AddRenderPasses(ScriptableRenderer& renderer, const RenderingData& data) = 0;

    static void Describe(Type<ScriptableRendererFeature>&) {}
};

using RendererFeatures = std::vector<std::unique_ptr<ScriptableRendererFeature>>;

/// What cameras do besides drawing: `RenderPipelineAsset: {features: {Sepia: {}, Grain: {}}}`.
class RenderPipelineAsset : public ScriptableObject {
public:
    /// The one that is there, or a new one at the end.
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(TypeOf<T>()));
    }
    ScriptableRendererFeature& Add(const TypeInfo& type);
    const RendererFeatures& features() const { return features_; }

    /// Adds what all features do with this picture.
    void Render(CommandBuffer& commands, const RenderingData& data);

    static void Describe(Type<RenderPipelineAsset>& type) {
        type.Field("features", &RenderPipelineAsset::features_);
    }

private:
    RendererFeatures features_;
    ScriptableRenderer renderer_;
    /// So many of the features have made their passes.
    size_t createdCount_ = 0;
};

class GraphicsSettings {
public:
    /// What holds for all cameras. Null, as at the start, adds nothing.
    static const Ref<RenderPipelineAsset>& defaultRenderPipeline();
    static void SetDefaultRenderPipeline(Ref<RenderPipelineAsset> pipeline);
};

}  // namespace engine
