#pragma once

#include "core/singleton.h"
#include "ui/choice_dialog.h"

namespace game {

/// Asks the player whether to quit although the game couldn't be saved. The question covers all
/// other screens, and its object exists until the game ends. Also handles the closing of the game's
/// window.
class QuitQuestion : public PersistentSingleton<QuitQuestion> {
public:
    /// Quits the game. If the last attempt to save it has failed, first repeats the attempt, and
    /// asks the player if that fails, too.
    void Quit();
    /// Saves the game and quits. If saving fails, asks the player before quitting.
    void SaveAndQuit();

    static void Describe(engine::Type<QuitQuestion>& type);

private:
    void Initialize() override;
    void Update();
    /// Called when the player closes the game's window. Sets `isKept` to true if the window must
    /// stay open, because the player has to answer the question first.
    void Close(bool& isKept);

    /// Opens the question and returns true. Returns false if the question is already open: the
    /// player has tried to quit twice, so don't ask again.
    bool Ask();

    ChoiceDialog dialog_;
};

}  // namespace game
