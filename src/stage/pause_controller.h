#pragma once

#include "stage/pause_panel.h"

namespace game {

class InGameController;

/// Stops a stage while its pause menu is open, a page of help, or the question whether to quit.
/// Several keys open and close the menu, and it opens by itself when somebody turns away.
class PauseController {
public:
    explicit PauseController(InGameController& stage) : stage_(stage), menu_(stage) {}

    bool Init(const engine::Ref<engine::Transform>& menu) { return menu_.Init(menu); }
    /// Once a frame, after all else that the stage does.
    void Update();

    // For one frame, in which the stage stops or goes on.

    bool pauseStarted = false;
    bool pauseEnded = false;

    bool IsMenuOpen() const { return menu_.IsVisible(); }

    /// The stage waits for a player who has turned to another window: also on the map the light
    /// burns down.
    void FollowFocus(bool hasFocus) { isAwaited_ = !hasFocus; }
    /// The player closes the game's window. False when there is nothing to ask him: he has been
    /// asked, or the stage is over.
    bool AskToQuit();

private:
    /// What isn't heard of the stage.
    enum class Silence { None, Loops, All };

    bool CanToggle() const;
    void UpdateMenu();
    void SetSilence(Silence silence);

    InGameController& stage_;
    PausePanel menu_;
    Silence silence_ = Silence::None;
    /// The player has turned away, and the stage doesn't wait for him yet.
    bool isAwaited_ = false;
};

}  // namespace game
