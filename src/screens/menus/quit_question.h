#pragma once

#include "core/singleton.h"
#include "ui/choice_dialog.h"

namespace game {

/// Asks the player whether to quit although the game couldn't be saved. The question covers all
/// other screens, and its object exists until the game ends. Also handles the closing of the game's
/// window.
class QuitQuestion : public PersistentSingleton<QuitQuestion> {
public:
    /// Quits the game. If the last attempt to save the game has failed, tries again first. If this
    /// fails, too, asks the player before quitting.
    void Quit();
    /// Saves the game and quits. If saving fails, asks the player before quitting.
    void SaveAndQuit();

    static void Describe(engine::Type<QuitQuestion>& type);

private:
    void Initialize() override;
    void Update();
    /// Called by `Application::Close`: when the player closes the game's window or quits from a
    /// stage's pause menu, or when the system ends the game. Sets `isKept` to true if the window
    /// must stay open, because the player has to answer the question first.
    void Close(bool& isKept);

    /// Opens the question and returns true. If the question is already open, returns false: the
    /// player has tried to quit for the second time, so the game should quit without asking.
    bool Ask();

    ChoiceDialog dialog_;
};

}  // namespace game
