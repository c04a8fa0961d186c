#pragma once

#include "core/countdown_timer.h"
#include "engine/object/behaviour.h"

namespace game {

/// Shows the game's own pointer while the player uses the mouse. Some seconds after the change to
/// the keyboard, or at once when the gamepad is used, the pointer goes. A hidden one touches
/// nothing on the screen.
class CursorVisibility : public engine::Behaviour {
public:
    static bool get_UiInputEnabled();
    /// Whether the pointer can touch anything, in whichever scene.
    static void SetUiInputEnabled(bool enabled);

    static void Describe(engine::Type<CursorVisibility>& type);

private:
    void Update();

    CountdownTimer timer_;
};

}  // namespace game
