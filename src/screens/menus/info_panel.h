#pragma once

#include "ui/window.h"

namespace engine {
class ScrollRect;
}

namespace game {

/// A long text that the player scrolls through: what the game is built on, and by which licences.
class InfoPanel {
public:
    /// The object `Licences`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

private:
    Window window_;
    engine::Ref<engine::ScrollRect> text_;
    engine::Ref<TextLabel> words_;
};

}  // namespace game
