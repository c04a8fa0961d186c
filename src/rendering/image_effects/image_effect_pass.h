#pragma once

#include "rendering/image_effects/image_effect.h"

namespace game {

/// Draws an effect for each camera whose volumes have it switched on: a copy of the picture, then
/// from there back through the effect's shader. Without the shader the picture stays as it is.
class ImageEffectPass : public engine::ScriptableRenderPass {
public:
    ImageEffectPass(const ImageEffectInfo& info, engine::RenderPassEvent event);

    void Execute(engine::CommandBuffer& commands, const engine::RenderingData& data) override;

private:
    const engine::TypeInfo& effectType_;
    /// Null without a shader.
    std::unique_ptr<engine::Material> material_;
    /// Empty for most.
    EffectStep step_;
};

}  // namespace game
