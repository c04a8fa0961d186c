#pragma once

#include "engine/object/behaviour.h"

namespace engine {
class RichTextBase;
}

namespace game {

/// Writes how many frames a second there are into the text beside it, whatever the speed of the
/// game's clock.
class FrameRateDisplay : public engine::Behaviour {
public:
    /// Each number is the mean of so many seconds.
    float interval = 0.5f;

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
