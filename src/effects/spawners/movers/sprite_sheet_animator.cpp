#include "effects/spawners/movers/sprite_sheet_animator.h"

#include "effects/spawners/names.h"
#include "engine/base/time.h"
#include "engine/graphics/renderer.h"
#include "engine/object/describe.h"

namespace game {

using engine::PropertyName;
using engine::Time;
using engine::Vector2;

namespace {

/// Names of the shader's texture properties, in the order of the enumerators of
/// `TexturePropertyName`.
const PropertyName textureNames[] = {"mainTexture",  "glowTexture",   "maskTexture",
                                     "noiseTexture", "rampTexture",   "detailTexture",
                                     "flowTexture",  "normalTexture", "cookieTexture"};

}  // namespace

void SpriteSheetAnimator::Init() {
    renderer_ = GetComponent<engine::Renderer>();
    SetShown(true);
    FindMaterial();
    Show(0);
    CancelInvoke("Play");
    isPlaying_ = startDelay <= 0.00001f;
    if (isPlaying_) {
        Play();
    } else {
        Invoke("Play", startDelay);
    }
}

void SpriteSheetAnimator::Play() {
    isPlaying_ = true;
    startTime_ = Time::time();
    blendTimer_ = 0.0f;
}

void SpriteSheetAnimator::FindMaterial() {
    if (renderer_) material_ = renderer_->material();
}

void SpriteSheetAnimator::Update() {
    if (!isPlaying_) return;
    FindMaterial();
    UpdateFrame();
    if (isPlaying_ && blendFrames) BlendStep();
}

void SpriteSheetAnimator::UpdateFrame() {
    // A sheet with a single frame is shown without end.
    const int frame =
        frameCount() > 1 ? engine::Mathf::ToInt((Time::time() - startTime_) * framesPerSecond) : 0;
    if (frame >= frameCount()) {
        isPlaying_ = false;
        SetShown(false);
        return;
    }
    if (frame != frame_) blendTimer_ = 0.0f;
    Show(frame);
}

void SpriteSheetAnimator::BlendStep() {
    blendTimer_ += Time::deltaTime();
    if (!material_) return;
    const Vector2 size = frameSize();
    const Vector2 next = OffsetOf(std::min(frame_ + 1, frameCount() - 1));
    material_->SetVector(nextFrameAreaProperty, {size.x, size.y, next.x, next.y});
    material_->SetFloat(frameBlendProperty, engine::Mathf::Clamp01(framesPerSecond * blendTimer_));
}

void SpriteSheetAnimator::Show(int frame) {
    frame_ = frame;
    if (!material_) return;
    // Show only this frame; `BlendStep` then fades in the next one.
    material_->SetFloat(frameBlendProperty, 0.0f);
    for (const auto property : textureProperties) {
        const PropertyName name = textureNames[static_cast<size_t>(property)];
        material_->SetTextureScale(name, frameSize());
        material_->SetTextureOffset(name, OffsetOf(frame));
    }
}

void SpriteSheetAnimator::SetShown(bool isShown) {
    if (renderer_) renderer_->SetEnabled(isShown);
}

int SpriteSheetAnimator::frameCount() const { return std::max(rows, 1) * std::max(columns, 1); }

Vector2 SpriteSheetAnimator::frameSize() const {
    return {1.0f / static_cast<float>(std::max(columns, 1)),
            1.0f / static_cast<float>(std::max(rows, 1))};
}

Vector2 SpriteSheetAnimator::OffsetOf(int frame) const {
    const Vector2 size = frameSize();
    const int row = frame / std::max(columns, 1);
    const int column = frame % std::max(columns, 1);
    return {static_cast<float>(column) * size.x, 1.0f - static_cast<float>(row + 1) * size.y};
}

void SpriteSheetAnimator::Describe(engine::Type<SpriteSheetAnimator>& type) {
    type.Base<Behaviour>();
    type.Field("rows", &SpriteSheetAnimator::rows);
    type.Field("columns", &SpriteSheetAnimator::columns);
    type.Field("framesPerSecond", &SpriteSheetAnimator::framesPerSecond);
    type.Field("startDelay", &SpriteSheetAnimator::startDelay);
    type.Field("blendFrames", &SpriteSheetAnimator::blendFrames);
    type.Field("textureProperties", &SpriteSheetAnimator::textureProperties);
    // Initialise in `OnEnable`, to play the sheet each time the component is enabled, and since an
    // effect may be drawn before `Start`. Initialise again in `Start`, since the code that spawns
    // an effect may change its fields in between.
    type.OnEnable(&SpriteSheetAnimator::Init);
    type.OnStart(&SpriteSheetAnimator::Init);
    type.OnUpdate(&SpriteSheetAnimator::Update);
    type.Method("Play", &SpriteSheetAnimator::Play);
}

}  // namespace game
