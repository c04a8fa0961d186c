#pragma once

#include <array>

#include "core/countdown_timer.h"
#include "ui/choice_dialog.h"
#include "ui/menu_cursor.h"
#include "ui/window.h"

namespace engine {
class Image;
}

namespace game {

/// The stages for which the party can set out. Those that can't be reached yet aren't there.
class UnlockListWindow {
public:
    /// The object `Stages`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    /// On the stage that was chosen last.
    void Open();
    void Close() { window_.Close(); }
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

    /// The party sets out for this one.
    std::function<void(int stageId)> onSetOut;

private:
    struct Row {
        engine::Ref<TextLabel> name;
        engine::Ref<TextLabel> about;
        engine::Ref<engine::Image> fire;
    };

    void Refresh();
    void SetOut();

    Window window_;
    MenuCursor cursor_;
    std::array<Row, 3> rows_;
    ChoiceDialog question_;
    /// Whoever comes home pressing on and on doesn't set out again by it.
    CountdownTimer rest_;
};

}  // namespace game
