#include "effects/spawners/showing/frame_time_label.h"

#include "engine/base/format.h"
#include "engine/base/time.h"
#include "engine/gui/gui_layout.h"
#include "engine/object/describe.h"

namespace game {

using engine::GUILayout;

void FrameTimeLabel::Update() {
    const float seconds = engine::Time::unscaledDeltaTime();
    // Keep the old text if no time has passed, to avoid a division by 0.
    if (seconds <= 0.0f) return;
    text_ = engine::Format("{0} ms, {1} frames a second", std::round(seconds * 10000.0f) / 10.0f,
                           std::round(1.0f / seconds));
}

void FrameTimeLabel::OnGUI() {
    GUILayout::BeginArea({10, 10, 300, 20});
    GUILayout::Label(text_);
    GUILayout::EndArea();
}

void FrameTimeLabel::Describe(engine::Type<FrameTimeLabel>& type) {
    type.Base<GUIBehaviour>();
    type.OnUpdate(&FrameTimeLabel::Update);
}

}  // namespace game
