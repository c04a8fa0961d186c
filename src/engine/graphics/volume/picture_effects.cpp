#include "engine/graphics/volume/picture_effects.h"

#include "engine/graphics/volume/volume.h"
#include "engine/object/describe.h"

namespace engine {

namespace {

Color WithAlpha(const Color& color, float alpha) { return {color.r, color.g, color.b, alpha}; }

}  // namespace

PictureEffects PictureEffects::Of(const Camera& camera) {
    VolumeManager::Update(camera);
    VolumeStack& stack = VolumeManager::stack();
    const auto& bloom = stack.GetComponent<Bloom>();
    const auto& depth = stack.GetComponent<DepthOfField>();
    const auto& screen = stack.GetComponent<ScreenFlash>();
    const auto& edge = stack.GetComponent<EdgeFlash>();
    const Vector4& gain = stack.GetComponent<LiftGammaGain>().gain.value();
    const auto factor = [&](float part) { return std::max(part + gain.w, 0.0f); };
    return {bloom.threshold.value(),
            bloom.intensity.value(),
            bloom.scatter.value(),
            depth.gaussianStart.value(),
            depth.gaussianEnd.value(),
            depth.gaussianMaxRadius.value(),
            {factor(gain.x), factor(gain.y), factor(gain.z)},
            WithAlpha(screen.color.value(), screen.strength.value()),
            WithAlpha(edge.color.value(), edge.strength.value())};
}

void PictureEffects::MoveFlashesTo(PictureEffects& other) {
    const auto move = [](Color& from, Color& to) {
        const Color flash = std::exchange(from, Color::clear);
        if (flash.a > to.a) to = flash;
    };
    move(screenFlash, other.screenFlash);
    move(edgeFlash, other.edgeFlash);
}

void Bloom::Describe(Type<Bloom>& type) {
    type.Base<VolumeComponent>();
    type.Field("threshold", &Bloom::threshold);
    type.Field("intensity", &Bloom::intensity);
    type.Field("scatter", &Bloom::scatter);
}

void DepthOfField::Describe(Type<DepthOfField>& type) {
    type.Base<VolumeComponent>();
    type.Field("gaussianStart", &DepthOfField::gaussianStart);
    type.Field("gaussianEnd", &DepthOfField::gaussianEnd);
    type.Field("gaussianMaxRadius", &DepthOfField::gaussianMaxRadius);
}

void LiftGammaGain::Describe(Type<LiftGammaGain>& type) {
    type.Base<VolumeComponent>();
    type.Field("gain", &LiftGammaGain::gain);
}

void ScreenFlash::Describe(Type<ScreenFlash>& type) {
    type.Base<VolumeComponent>();
    type.Field("color", &ScreenFlash::color);
    type.Field("strength", &ScreenFlash::strength);
}

void EdgeFlash::Describe(Type<EdgeFlash>& type) {
    type.Base<VolumeComponent>();
    type.Field("color", &EdgeFlash::color);
    type.Field("strength", &EdgeFlash::strength);
}

}  // namespace engine
