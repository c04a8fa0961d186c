#pragma once

#include "ui/choice_dialog.h"

namespace game {

/// Lets the player skip a story script or a timeline. Pressing cancel asks for confirmation first.
class SkipQuestion {
public:
    bool Init(const engine::Ref<engine::Transform>& parent) { return dialog_.Init(parent); }

    /// Call once a frame. The question opens only while `canAsk` is true. Returns true in the frame
    /// in which the player agrees to skip.
    bool Update(bool canAsk);

    bool IsVisible() const { return dialog_.IsVisible(); }
    void Close();

private:
    ChoiceDialog dialog_;
};

}  // namespace game
