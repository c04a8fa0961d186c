#pragma once

#include <string>

#include "engine/gui/gui.h"

namespace game {

/// Shows the duration of the last frame, at most 100 ms, in the upper left corner of the screen.
class FrameTimeLabel : public engine::GUIBehaviour {
public:
    const std::string& text() const { return text_; }

    static void Describe(engine::Type<FrameTimeLabel>& type);

private:
    void Update();
    void OnGUI() override;

    std::string text_;
};

}  // namespace game
