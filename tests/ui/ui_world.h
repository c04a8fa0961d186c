#pragma once

#include "audio/sound_bank.h"
#include "config/visual_config.h"
#include "engine/canvas/canvas_world.h"
#include "engine/content/resources.h"
#include "input/device_input.h"
#include "input/input_actions.h"

namespace game {

/// A canvas, and all that the game's windows ask for.
class UiWorld : public engine::CanvasWorld {
public:
    UiWorld() {
        Add<DeviceInput>("Devices");
        Add<InputActions>("Actions");
        Add<SoundBank>("Sounds");
        Add<VisualConfig>("Looks");
        Instantiate("system/asset_registry");
    }

    static engine::Ref<engine::GameObject> Instantiate(const char* prefab) {
        return engine::Object::Instantiate(engine::Resources::Load<engine::GameObject>(prefab));
    }

    /// For one frame. `update` is what a window does in it.
    template <class Button>
    void Tap(
        Button button, const std::function<void()>& update = [] {}) {
        engine::Devices::Press(button);
        RunFrames(1);
        update();
        engine::Devices::Release(button);
        RunFrames(1);
    }
};

}  // namespace game
