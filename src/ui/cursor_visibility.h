#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Shows the game's own mouse pointer while the player uses the mouse. Hides it 3 seconds after the
/// player has changed to the keyboard, and at once when he uses the gamepad. A hidden pointer
/// doesn't affect UI elements: they also ignore a click that only makes it visible again.
class CursorVisibility : public engine::Behaviour {
public:
    static bool get_UiInputEnabled();
    /// Sets whether the mouse pointer affects the UI, in all scenes. `Update` may overwrite this.
    static void SetUiInputEnabled(bool enabled);

    static void Describe(engine::Type<CursorVisibility>& type);

private:
    void Update();

    /// Counts the seconds until the pointer is hidden, while the player uses the keyboard.
    CountdownTimer hideTimer_;
    /// Runs for a moment after the pointer has appeared. UI elements ignore clicks meanwhile.
    CountdownTimer unseenTimer_;
    /// The pointer's last position while it was hidden, in screen pixels.
    engine::Vector2 hiddenAt_;
};

}  // namespace game
