#pragma once

#include "engine/animation/animation.h"
#include "input/input_context_gate.h"

namespace game {

/// "Press any button", and what the flame means that burns beside it.
class PressStartPanel {
public:
    void Init(const engine::Ref<engine::Transform>& panel);
    /// It comes out of the night.
    void Show();
    /// It is there at once, as before any press.
    void ShowAtOnce();
    void Hide();

    /// Once a frame while it shows. True in the frame in which the player presses something that is
    /// meant for `context`: then it lights up and is gone.
    bool Listen(InputContext context);
    bool IsPressed() const { return isPressed_; }
    /// It neither comes nor goes.
    bool IsDone() const { return !animation_->isPlaying(); }

private:
    engine::Ref<engine::Animation> animation_;
    bool isPressed_ = false;
};

}  // namespace game
