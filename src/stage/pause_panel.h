#pragma once

#include "screens/menus/options_screen.h"
#include "ui/choice_dialog.h"

namespace game {

class InGameController;

/// The menu of a stage that stands still: go on, change the options, give up, or quit the game.
/// Beside it stand the keys that one needs on the way.
class PausePanel {
public:
    explicit PausePanel(InGameController& stage) : stage_(stage) {}

    /// The prefab `stage/pause`.
    bool Init(const engine::Ref<engine::Transform>& root);

    void Open() { window_.Open(); }
    /// Opens it, or closes it where it is open or opening.
    void Toggle();
    /// As if he had chosen to quit the game.
    void AskToQuit();
    /// Once a frame.
    void Update();

    bool IsVisible() const { return window_.IsVisible(); }
    /// For a decision that can't be taken back.
    bool IsAsking() const { return dialog_.IsVisible() && !dialog_.decided; }
    /// Here, or by the `QuitQuestion`, which lies over this menu.
    bool IsAskingToQuit() const;

private:
    enum Entry { GoOn, Options, GiveUp, Quit };

    /// What each key does, and which one it is; and how it goes without keys.
    void TellKeys();
    void Confirm();
    void Leave();

    InGameController& stage_;
    Window window_;
    MenuCursor cursor_;
    ChoiceDialog dialog_;
    OptionsScreen options_;
};

}  // namespace game
