#pragma once

#include <string>

#include "engine/gui/gui.h"

namespace game {

/// Shows the duration of the last frame in the upper left corner of the window.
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
