#include "rendering/visuals/frame_rate_display.h"

#include "engine/base/format.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/text/rich_text_base.h"

namespace game {

using engine::Time;

void FrameRateDisplay::Start() {
    text_ = GetComponent<engine::RichTextBase>();
    timeLeft_ = interval;
}

void FrameRateDisplay::Update() {
    // Skip frames while game time is paused: their duration is 0, which would cause a division by
    // 0.
    if (Time::deltaTime() <= 0.0f) return;
    timeLeft_ -= Time::deltaTime();
    sum_ += Time::timeScale() / Time::deltaTime();
    ++frameCount_;
    if (timeLeft_ > 0.0f) return;
    timeLeft_ = interval;
    shownValue_ = sum_ / static_cast<float>(frameCount_);
    sum_ = 0.0f;
    frameCount_ = 0;
    if (text_) text_->SetText(engine::Format("{0} FPS", engine::Mathf::RoundToInt(shownValue_)));
}

void FrameRateDisplay::Describe(engine::Type<FrameRateDisplay>& type) {
    type.Base<Behaviour>();
    type.Field("interval", &FrameRateDisplay::interval);
    type.OnStart(&FrameRateDisplay::Start);
    type.OnUpdate(&FrameRateDisplay::Update);
}

}  // namespace game
