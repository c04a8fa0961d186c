#pragma once

#include "ui/choice_dialog.h"

namespace game {

/// Nobody leaves a game that couldn't be saved without knowing it: over everything else this asks
/// him whether to quit all the same. Each scene that goes on with a saved game has one:
///
///     void Close(bool& isKept) { isKept |= quitQuestion_.KeepsOpen(); }    // he closes the window
class QuitQuestion {
public:
    bool Init(const engine::Ref<engine::Transform>& parent);

    /// What couldn't be saved is tried once more. True when that fails, too, and the player is
    /// asked now.
    bool KeepsOpen();
    /// Unless it keeps the game open.
    void Quit();
    void SaveAndQuit();
    /// Once a frame.
    void Update();

private:
    /// False when he has been asked already, and means it.
    bool Ask();

    ChoiceDialog dialog_;
};

}  // namespace game
