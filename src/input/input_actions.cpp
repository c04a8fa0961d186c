#include "input/input_actions.h"

#include <cmath>

#include "engine/base/state.h"
#include "engine/base/time.h"
#include "input/device_code.h"
#include "input/device_input.h"

namespace game {

namespace {

struct CurrentBindings {
    BindingTable table = InputBindings::GetDefaultBindings();
};

}  // namespace

void RepeatTimer::Start() {
    Reset();
    pressTime_ = engine::Time::time();
}

void RepeatTimer::Tick() {
    repeat = firstRepeat = false;
    if (pressTime_ == 0.0f) return;

    const float now = engine::Time::time();
    if (repeatStart_ > 0.0f) {
        const float elapsed = now - repeatStart_;
        if (elapsed < nextOffset_) return;
        repeat = true;
        // A late frame doesn't put off the repeats after it.
        nextOffset_ = elapsed - std::fmod(elapsed, Interval) + Interval;
    } else if (now >= pressTime_ + InitialDelay) {
        repeat = firstRepeat = true;
        repeatStart_ = now;
        nextOffset_ = Interval;
    }
}

void InputActions::Describe(engine::Type<InputActions>& type) {
    type.Base<PersistentSingleton<InputActions>>();
    type.Order(engine::UpdateOrder::InputFacade);
    type.OnUpdate(&InputActions::Update);
}

void InputActions::Update() {
    blockConfirm_ = blockCancel_ = false;
    for (RepeatTimer& timer : repeatTimers_) timer.Tick();
}

BindingTable& InputActions::get_CurrentBindings() { return engine::State<CurrentBindings>().table; }

void InputActions::BlockConfirm() {
    if (const auto actions = Instance()) actions->blockConfirm_ = true;
}
void InputActions::BlockCancel() {
    if (const auto actions = Instance()) actions->blockCancel_ = true;
}

bool InputActions::IsConfirmPressed() {
    const auto actions = Instance();
    return actions && !actions->blockConfirm_ && GetBinding(InputAction::Confirm).IsPressed();
}
bool InputActions::IsPadConfirmPressed() {
    const auto actions = Instance();
    return actions && !actions->blockConfirm_ &&
           IsPressed(GetBinding(InputAction::Confirm).PadsState());
}
bool InputActions::IsCancelPressed() {
    const auto actions = Instance();
    return actions && !actions->blockCancel_ && GetBinding(InputAction::Cancel).IsPressed();
}
bool InputActions::IsPadCancelPressed() {
    const auto actions = Instance();
    return actions && !actions->blockCancel_ &&
           IsPressed(GetBinding(InputAction::Cancel).PadsState());
}

bool InputActions::IsLeftClickPressed() {
    return IsPressed(DeviceInput::GetButtonState(DeviceCode::MouseLeft));
}
bool InputActions::IsRightButtonPressed() {
    return IsPressed(DeviceInput::GetButtonState(DeviceCode::MouseRight));
}
bool InputActions::IsRightClickPressed() {
    const auto actions = Instance();
    return actions && !actions->blockCancel_ && IsRightButtonPressed();
}

bool InputActions::IsActionRepeat(int action) {
    const auto actions = Instance();
    if (!actions) return false;
    RepeatTimer& timer = actions->repeatTimers_[action];
    const ButtonState state = GetBinding(action).GetState();
    if (game::IsPressed(state)) {
        timer.Start();
        return true;
    }
    if (!IsHeld(state)) timer.Reset();
    return timer.repeat;
}

bool InputActions::IsLongPressed(int action) {
    IsActionRepeat(action);
    const auto actions = Instance();
    return actions && actions->repeatTimers_[action].firstRepeat;
}

}  // namespace game
