#pragma once

#include <vector>

#include "engine/graphics/assets/material.h"
#include "engine/object/behaviour.h"

namespace engine {
class Renderer;
}

namespace game {

/// The textures of a material that a sheet may be in.
enum class TexturePropertyName {
    mainTexture,
    glowTexture,
    maskTexture,
    noiseTexture,
    rampTexture,
    detailTexture,
    flowTexture,
    normalTexture,
    cookieTexture,
};

/// Plays a sheet of frames once, on the renderer beside it, which may be a projector, and hides
/// that when it is over. Frames run from the upper left one to the right, then down. Switched on
/// again, it plays again; a sheet of one frame never ends.
class SpriteSheetAnimator : public engine::Behaviour {
public:
    int rows = 4;
    int columns = 4;
    float framesPerSecond = 20.0f;
    /// Until then the first frame shows.
    float startDelay = 0.0f;
    /// Each frame fades into the next one, if the shader knows how.
    bool blendFrames = true;
    std::vector<TexturePropertyName> textureProperties{TexturePropertyName::mainTexture};

    static void Describe(engine::Type<SpriteSheetAnimator>& type);

private:
    void Update();
    void Init();
    /// What comes after the delay.
    void Play();
    void FindMaterial();
    void UpdateFrame();
    void BlendStep();
    void Show(int frame);
    void SetShown(bool isShown);
    int frameCount() const;
    engine::Vector2 frameSize() const;
    engine::Vector2 OffsetOf(int frame) const;

    engine::Ref<engine::Renderer> renderer_;
    /// A copy of its own.
    engine::Ref<engine::Material> material_;
    bool isPlaying_ = false;
    double startTime_ = 0.0;
    float blendTimer_ = 0.0f;
    int frame_ = 0;
};

}  // namespace game
