#pragma once

#include <string>

#include "engine/gui/gui.h"

namespace game {

/// Tells in the upper left corner how long the latest frame took.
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
