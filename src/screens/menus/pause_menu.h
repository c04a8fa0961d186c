#pragma once

#include <functional>

#include "ui/choice_dialog.h"

namespace game {

/// The window in which the player goes back to the title or quits the game while the party is in
/// the hut, its home between the stages. He has to confirm both.
class PauseMenu {
public:
    /// Uses the object `Leave` below `parent` as the window. Returns false if it or one of its
    /// parts is missing.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open() { window_.Open(); }
    void Close() { window_.Close(); }
    /// Call once a frame.
    void Update();

    std::function<void()> onBackToTitle;

private:
    enum Option { BackToTitle, SaveAndQuit };

    void Ask();
    void Leave();

    Window window_;
    MenuCursor cursor_;
    ChoiceDialog question_;
};

}  // namespace game
