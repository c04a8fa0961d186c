#pragma once

#include "ui/window.h"

namespace engine {
class ScrollRect;
}

namespace game {

/// Shows the licences of the software and other works that the game uses, as a text that the player
/// can scroll.
class InfoPanel {
public:
    /// Uses the object `Licences` below `parent` as the window. Returns false if it or one of its
    /// parts is missing.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Call once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

private:
    Window window_;
    engine::Ref<engine::ScrollRect> text_;
    engine::Ref<TextLabel> words_;
};

}  // namespace game
