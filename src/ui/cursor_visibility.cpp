#include "ui/cursor_visibility.h"

#include "config/visual_config.h"
#include "engine/app/cursor.h"
#include "engine/app/screen.h"
#include "engine/base/time.h"
#include "engine/pointer/event_system.h"
#include "input/device_input.h"

namespace game {

using engine::Cursor;
using engine::Screen;

void CursorVisibility::Describe(engine::Type<CursorVisibility>& type) {
    type.Base<Behaviour>();
    // Run before the engine sends pointer events: if a movement makes the pointer visible, the UI
    // element below it must react in the same frame.
    type.Order(engine::UpdateOrder::InputFacade);
    type.OnUpdate(&CursorVisibility::Update);
}

void CursorVisibility::Update() {
    constexpr float secondsToHide = 3.0f;
    const InputDevice device = DeviceInput::get_LastDevice();
    if (device == InputDevice::Mouse) hideTimer_.Start(secondsToHide);
    hideTimer_.Tick(engine::Time::deltaTime());

    const auto texture = VisualConfig::get_CursorTexture();
    const bool isUsed =
        device == InputDevice::Mouse || (device == InputDevice::Keyboard && hideTimer_.IsRunning());
    const bool isVisible = !texture || isUsed;
    // The texture has the right size for a screen of 1920 x 1080 pixels: scale it for other
    // screens.
    const float scale = std::min(Screen::width() / 1920.0f, Screen::height() / 1080.0f);
    Cursor::SetCursor(texture, engine::Vector2::zero, scale);
    // Ignore clicks on UI elements for a moment after the pointer has appeared, because the player
    // hasn't seen yet what is below it. Stop ignoring them when he turns the wheel, or moves the
    // pointer further than it can move by accident during a click (`clickJitterPixels`).
    constexpr float secondsToSee = 0.15f;
    constexpr float clickJitterPixels = 5.0f;
    if (!Cursor::visible()) unseenTimer_.Start(secondsToSee);
    unseenTimer_.Tick(engine::Time::deltaTime());
    const auto position = DeviceInput::GetPointerPosition(true);
    const bool wasMoved = engine::Vector2::Distance(position, hiddenAt_) > clickJitterPixels;
    if (wasMoved || DeviceInput::GetWheelNotches() != 0) unseenTimer_.Stop();
    if (!isVisible) hiddenAt_ = position;
    Cursor::SetVisible(isVisible);
    if (device != InputDevice::Unknown) SetUiInputEnabled(isVisible && unseenTimer_.IsDone());
}

bool CursorVisibility::get_UiInputEnabled() { return !MouseInput::get_PointerHidden(); }

void CursorVisibility::SetUiInputEnabled(bool enabled) {
    engine::EventSystem::SetPointerEnabled(enabled);
    MouseInput::set_PointerHidden(!enabled);
}

}  // namespace game
