#pragma once

#include "stage/pause_panel.h"

namespace game {

class InGameController;

/// Stops a stage and has it go on: for the pause menu, which one key opens and closes. The
/// one that closes windows does so too.
class PauseController {
public:
    explicit PauseController(InGameController& stage) : stage_(stage), menu_(stage) {}

    bool Init(const engine::Ref<engine::Transform>& menu) { return menu_.Init(menu); }
    /// Once a frame, after all else that the stage does.
    void Update();

    bool IsMenuOpen() const { return menu_.IsVisible(); }

private:
    void SetPaused(bool isPaused);

    InGameController& stage_;
    PausePanel menu_;
    bool wasMenuOpen_ = false;
};

}  // namespace game
