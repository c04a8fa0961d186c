#pragma once

#include <array>

#include "ui/help_page.h"
#include "ui/list_menu.h"
#include "ui/window.h"

namespace game {

struct HelpTopicRow;

/// The list of help topics. The player selects a topic to open its help page.
class HelpTopicsWindow {
public:
    /// Uses the object `Help` below `parent` as the window. Returns false if it or one of its parts
    /// is missing.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close() { window_.Close(); }
    /// Call once a frame.
    void Update();

private:
    static constexpr int rowCount = 7;

    void FillRows();

    Window window_;
    ListMenu list_;
    std::vector<const HelpTopicRow*> topics_;
    std::array<engine::Ref<TextLabel>, rowCount> labels_;
    HelpPage page_;
};

}  // namespace game
