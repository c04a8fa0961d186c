#pragma once

#include "engine/object/behaviour.h"

namespace engine {
class RichTextBase;
}

namespace game {

/// Writes the number of frames per second into the text component of the same object. The time
/// scale doesn't affect the number.
class FrameRateDisplay : public engine::Behaviour {
public:
    /// Seconds of game time between two updates of the text, which shows the average over this
    /// time.
    float interval = 0.5f;

    /// Returns the number that is shown, before it is rounded.
    float shownValue() const { return shownValue_; }

    static void Describe(engine::Type<FrameRateDisplay>& type);

private:
    void Start();
    void Update();

    engine::Ref<engine::RichTextBase> text_;
    float sum_ = 0.0f;
    int frameCount_ = 0;
    float timeLeft_ = 0.0f;
    float shownValue_ = 0.0f;
};

}  // namespace game
