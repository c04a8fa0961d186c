#pragma once

#include <functional>
#include <utility>

namespace game {

/// An enumerated state, and whether its owner has done the work of entering it. In each frame the
/// owner switches on `Current()`; where `Entered` is false it does that work and sets it.
template <class T>
class StateMachine {
public:
    explicit StateMachine(T initial) : current_(initial), previous_(initial) {}

    bool Entered = false;

    /// Also to the state that is current: its work of entering is done again.
    void ChangeState(T next) {
        previous_ = std::exchange(current_, next);
        ResetStep();
        Entered = false;
        if (onStateChanged_) onStateChanged_(next);
    }

    T Current() const { return current_; }
    T Previous() const { return previous_; }

    /// Counts steps within a state.
    int Step() const { return step_; }
    void NextStep() { SetStep(step_ + 1); }
    void ResetStep() { SetStep(0); }
    /// For the owner to count. Each step begins with 0.
    float StepTime = 0.0f;

    /// Called with the new state after each change.
    void SetChangeCallback(std::function<void(T)> callback) {
        onStateChanged_ = std::move(callback);
    }

private:
    void SetStep(int step) {
        step_ = step;
        StepTime = 0.0f;
    }

    T current_;
    T previous_;
    int step_ = 0;
    std::function<void(T)> onStateChanged_;
};

}  // namespace game
