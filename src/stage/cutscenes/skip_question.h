#pragma once

#include "ui/choice_dialog.h"

namespace game {

/// Lets the player skip what is told: he is asked when he wants to get out of it.
class SkipQuestion {
public:
    bool Init(const engine::Ref<engine::Transform>& parent) { return dialog_.Init(parent); }

    /// Once a frame. `canAsk` while there is something to skip. True in the frame in which the
    /// player says yes.
    bool Update(bool canAsk);

    bool IsVisible() const { return dialog_.IsVisible(); }
    void Close();

private:
    ChoiceDialog dialog_;
};

}  // namespace game
