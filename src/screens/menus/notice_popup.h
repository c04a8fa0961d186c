#pragma once

#include "ui/window.h"

namespace game {

/// The welcome message that appears when the party reaches the hut, its home between the stages,
/// for the first time. While it is visible, no other window of the hut gets input. The player
/// closes it with confirm, cancel or a click.
class NoticePopup {
public:
    /// Uses the object `Welcome` below `parent` as the window. Returns false if it or one of its
    /// parts is missing.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open() { window_.Open(); }
    void Close() { window_.Close(); }
    /// Call once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

private:
    Window window_;
};

}  // namespace game
