#include "rendering/image_effects/screen_effect.h"

#include "engine/app/screen.h"
#include "engine/graphics/camera.h"
#include "engine/graphics/volume/volume.h"

namespace game {

using namespace engine;

namespace {

const PropertyName greynessId = "greyness";
const PropertyName frostId = "frost";
const PropertyName frostColorId = "frostColor";
const PropertyName frostCrystalsId = "frostCrystals";
const PropertyName frostThicknessId = "frostThickness";
const PropertyName frostBendId = "frostBend";
const PropertyName frostSharpnessId = "frostSharpness";
const PropertyName screenEffectTarget = "screenEffectTarget";
const PropertyName rushColorId = "rushColor";
const PropertyName rushCenterId = "rushCenter";
const PropertyName rushStrengthId = "rushStrength";
const PropertyName rushTexelSizeId = "rushTexelSize";
const PropertyName rushGrowthId = "rushGrowth";
const PropertyName rushTwistId = "rushTwist";
const PropertyName rushDirectionId = "rushDirection";

Vector4 ToVector4(const Vector2& v) { return {v.x, v.y, 0.0f, 0.0f}; }

}  // namespace

void ScreenEffectPass::Setup() {
    const auto greyness = Shader::Find("screen_effect/greyness");
    const auto frost = Shader::Find("screen_effect/frost");
    const auto rush = Shader::Find("screen_effect/rush");
    if (rush_ || !greyness || !frost || !rush) return;
    greyness_ = std::make_unique<Material>(greyness);
    frost_ = std::make_unique<Material>(frost);
    rush_ = std::make_unique<Material>(rush);
}

void ScreenEffectPass::Execute(CommandBuffer& commands, const RenderingData& data) {
    if (!rush_ || !data.camera.renderPostProcessing) return;
    const auto& effect = VolumeManager::stack().GetComponent<ScreenEffectVolume>();
    const int shrink = effect.resolution.value() == ScreenEffectResolution::Half ? 2 : 1;
    const auto target = CommandBuffer::GetTemporaryRT(
        screenEffectTarget, std::max(data.camera.pixelWidth() / shrink, 1),
        std::max(data.camera.pixelHeight() / shrink, 1));
    const auto draw = [&](Material& material) {
        commands.Blit(data.cameraColorTarget, target, &material);
        commands.Blit(target, data.cameraColorTarget);
    };

    if (effect.rush.value() > 0.0f) {
        rush_->SetColor(rushColorId, effect.rushColor.value());
        rush_->SetVector(rushCenterId, ToVector4(effect.rushCenter.value()));
        rush_->SetFloat(rushStrengthId, effect.rushStrength.value());
        rush_->SetFloat(rushGrowthId, effect.rushGrowth.value());
        rush_->SetFloat(rushTwistId, effect.rushTwist.value());
        rush_->SetVector(rushDirectionId, ToVector4(effect.rushDirection.value()));
        rush_->SetVector(rushTexelSizeId,
                         {1.0f / static_cast<float>(Screen::width()),
                          1.0f / static_cast<float>(Screen::height()), 0.0f, 0.0f});
        draw(*rush_);
    }
    if (effect.frost.value() > 0.0f) {
        frost_->SetFloat(frostId, effect.frost.value());
        frost_->SetColor(frostColorId, effect.frostColor.value());
        frost_->SetFloat(frostCrystalsId, effect.frostCrystals.value());
        frost_->SetFloat(frostThicknessId, effect.frostThickness.value());
        frost_->SetFloat(frostBendId, effect.frostBend.value());
        frost_->SetFloat(frostSharpnessId, effect.frostSharpness.value());
        draw(*frost_);
    }
    if (effect.greyness.value() > 0.0f) {
        greyness_->SetFloat(greynessId, effect.greyness.value());
        draw(*greyness_);
    }
    CommandBuffer::ReleaseTemporaryRT(screenEffectTarget);
}

void ScreenEffectFeature::AddRenderPasses(ScriptableRenderer& renderer, const RenderingData&) {
    pass_->Setup();
    renderer.EnqueuePass(*pass_);
}

void ScreenEffectVolume::Describe(Type<ScreenEffectVolume>& type) {
    type.Base<VolumeComponent>();
    type.Field("resolution", &ScreenEffectVolume::resolution);
    type.Field("greyness", &ScreenEffectVolume::greyness);
    type.Field("frostColor", &ScreenEffectVolume::frostColor);
    type.Field("frost", &ScreenEffectVolume::frost);
    type.Field("frostCrystals", &ScreenEffectVolume::frostCrystals);
    type.Field("frostThickness", &ScreenEffectVolume::frostThickness);
    type.Field("frostBend", &ScreenEffectVolume::frostBend);
    type.Field("frostSharpness", &ScreenEffectVolume::frostSharpness);
    type.Field("rush", &ScreenEffectVolume::rush);
    type.Field("rushColor", &ScreenEffectVolume::rushColor);
    type.Field("rushCenter", &ScreenEffectVolume::rushCenter);
    type.Field("rushStrength", &ScreenEffectVolume::rushStrength);
    type.Field("rushGrowth", &ScreenEffectVolume::rushGrowth);
    type.Field("rushTwist", &ScreenEffectVolume::rushTwist);
    type.Field("rushDirection", &ScreenEffectVolume::rushDirection);
}

}  // namespace game
