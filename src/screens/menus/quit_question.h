#pragma once

#include "core/singleton.h"
#include "ui/choice_dialog.h"

namespace game {

/// Nobody leaves a game that couldn't be saved without knowing it: over everything else this asks
/// him whether to quit all the same. It lives as long as the game does, and hears by itself when he
/// closes the window.
class QuitQuestion : public PersistentSingleton<QuitQuestion> {
public:
    // What couldn't be saved is tried once more. Only when that fails, too, the player is asked.

    void Quit();
    void SaveAndQuit();

    static void Describe(engine::Type<QuitQuestion>& type);

private:
    void Initialize() override;
    void Update();
    void Close(bool& isKept);

    /// True when the player is asked now; false when he has been asked already, and means it.
    bool Ask();

    ChoiceDialog dialog_;
};

}  // namespace game
