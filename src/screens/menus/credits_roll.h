#pragma once

#include "ui/window.h"

namespace game {

struct CreditRow;

/// Tells who made what, in lines that go up by themselves, faster while the player holds the key
/// that confirms, or the left mouse button.
class CreditsRoll {
public:
    /// The object `Credits`. Its list has a line of each style and a picture, which are copied.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

private:
    void BuildList();
    /// A copy of the line with this name, below all others.
    engine::Ref<TextLabel> AddLine(std::string_view style, const CreditRow& row, int fontIndex);

    Window window_;
    engine::Ref<engine::Transform> list_;
    /// Of all lines.
    float height_ = 0.0f;
};

}  // namespace game
