#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Shows the game's own pointer while the player uses the mouse. Some seconds after the change to
/// the keyboard, or at once when the gamepad is used, the pointer goes. A hidden one touches
/// nothing on the screen, and neither does the click that shows it again.
class CursorVisibility : public engine::Behaviour {
public:
    static bool get_UiInputEnabled();
    /// Whether the pointer can touch anything, in whichever scene.
    static void SetUiInputEnabled(bool enabled);

    static void Describe(engine::Type<CursorVisibility>& type);

private:
    void Update();

    CountdownTimer timer_;
    /// Runs until the player has seen the pointer.
    CountdownTimer unseenTimer_;
    /// On the screen.
    engine::Vector2 hiddenAt_;
};

}  // namespace game
