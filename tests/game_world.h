#pragma once

#include "engine/canvas/canvas_world.h"
#include "engine/content/resources.h"
#include "engine/scene/scene_manager.h"

namespace game {

/// What every scene of the game finds: all that the scene `system` has, and a canvas.
class GameWorld : public engine::CanvasWorld {
public:
    GameWorld() {
        engine::SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
        RunFrames(1);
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
