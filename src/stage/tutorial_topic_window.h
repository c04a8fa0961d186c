#pragma once

#include "ui/help_page.h"

namespace game {

/// A page of help that comes by itself, over everything else.
class TutorialTopicWindow {
public:
    void Init(const engine::Ref<engine::Transform>& parent);

    /// By its `HelpTopicRow::topic`.
    void Show(int topic);
    /// The next one that `TutorialFlow` has, if it has any.
    void ShowNext();
    /// Once a frame; `hasInput` says whether the player sees it yet.
    void Update(bool hasInput = true);

    bool IsVisible() const { return page_.IsVisible(); }

private:
    HelpPage page_;
    double shownAt_ = 0.0;
    /// From then on it has its button, and can be closed.
    double noticedAt_ = 0.0;
    /// Those of the map, with their names, below the page about it. Only a stage has them.
    Window signs_;
};

}  // namespace game
