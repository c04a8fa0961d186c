#include "rendering/visuals/colour_flash.h"

#include "engine/base/state.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Color;

static const engine::PropertyName mainColour = "color";

std::function<float()>& ColourFlash::FrameTime() {
    struct StageClock {
        std::function<float()> frameTime;
    };
    return engine::State<StageClock>().frameTime;
}

void ColourFlash::Start() {
    hasStarted_ = static_cast<bool>(renderer);
    if (!hasStarted_) return;
    baseColour_ = renderer->material()->color();
    renderer->GetPropertyBlock(block_);
    SetColour(baseColour_);
}

void ColourFlash::SetColour(const Color& colour) {
    if (!hasStarted_ || !renderer) return;
    block_.SetColor(mainColour, colour);
    renderer->SetPropertyBlock(block_);
}

void ColourFlash::Update() {
    if (timer_ <= 0.0f) return;
    const float passed = FrameTime() ? FrameTime()() : engine::Time::deltaTime();
    timer_ = engine::Mathf::Clamp(timer_ - passed, 0.0f, duration);
    if (timer_ <= 0.0f) return ResetColour();
    const float own = curve.Evaluate(timer_ / duration);
    SetColour(flashColour + (baseColour_ - flashColour) * own);
}

void ColourFlash::Describe(engine::Type<ColourFlash>& type) {
    type.Base<Behaviour>();
    type.Field("renderer", &ColourFlash::renderer);
    type.Field("curve", &ColourFlash::curve);
    type.Field("duration", &ColourFlash::duration);
    type.Field("flashColour", &ColourFlash::flashColour);
    type.OnStart(&ColourFlash::Start);
    type.OnUpdate(&ColourFlash::Update);
    type.Method("Flash", &ColourFlash::Flash);
    type.Method("ResetColour", &ColourFlash::ResetColour);
}

}  // namespace game
