#pragma once

#include <functional>

#include "ui/choice_dialog.h"

namespace game {

/// How a new game is to be played. The harder ways are asked again, and the last one has to be
/// earned.
class PlayModePanel {
public:
    /// The object `PlayModes`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Once a frame; `hasInput` says whether what the player does is meant for it.
    void Update(bool hasInput);
    bool IsVisible() const { return window_.IsVisible(); }

    /// A `PlayMode`.
    std::function<void(int mode)> onChoose;

    /// What a mode is called.
    static int GetNameText(int mode);

private:
    void Confirm();
    void Choose();

    Window window_;
    MenuCursor cursor_;
    engine::Ref<TextLabel> about_;
    /// Dark until it is earned.
    engine::Ref<TextLabel> hardest_;
    ChoiceDialog question_;
};

}  // namespace game
