#pragma once

#include "stage/pause_panel.h"

namespace game {

class InGameController;

/// Stops a stage and has it go on: for the pause menu, which one key opens and closes. The
/// one that closes windows does so too.
class PauseController {
public:
    explicit PauseController(InGameController& stage) : stage_(stage), menu_(stage) {}

    bool Init(const engine::Ref<engine::Transform>& menu) { return menu_.Init(menu); }
    /// Once a frame, after all else that the stage does.
    void Update();

    bool IsMenuOpen() const { return menu_.IsVisible(); }

    /// A fight waits for a player who has turned to another window, unless he is back before it
    /// begins.
    void FollowFocus(bool hasFocus) { isInterrupted_ = !hasFocus; }
    /// The player closes the game's window. False when there is nothing to ask him: he has been
    /// asked, or the stage is over.
    bool AskToQuit();

private:
    bool CanToggle() const;
    void SetPaused(bool isPaused);

    InGameController& stage_;
    PausePanel menu_;
    bool wasMenuOpen_ = false;
    bool isInterrupted_ = false;
};

}  // namespace game
