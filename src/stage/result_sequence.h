#pragma once

#include "data/localized_text.h"
#include "ui/window.h"

namespace game {

/// How a stage ended, and what the party brought home: page by page, as the player confirms.
class ResultSequence {
public:
    /// The prefab `stage/result`.
    bool Init(const engine::Ref<engine::Transform>& root);

    struct Page {
        /// What happened.
        int titleTextId;
        LocalizedText message;
    };
    void Show(std::vector<Page> pages);
    /// Once a frame.
    void Update();

    /// The player has seen all of it.
    bool IsOver() const { return next_ == pages_.size() && !window_.IsVisible(); }

private:
    void ShowNext();

    Window window_;
    engine::Ref<TextLabel> title_;
    engine::Ref<TextLabel> message_;
    std::vector<Page> pages_;
    size_t next_ = 0;
};

}  // namespace game
