#pragma once

#include <functional>

#include "ui/choice_dialog.h"

namespace game {

/// The way out of the hut: back to the title, or out of the game. Both are asked again.
class PauseMenu {
public:
    /// The object `Leave`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open() { window_.Open(); }
    void Close() { window_.Close(); }
    /// Once a frame.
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
