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

    /// Windows are found by their names below the canvas.
    engine::Ref<engine::Transform> AddToCanvas(const char* prefab, const char* name) const {
        const auto object = Instantiate(prefab);
        object->SetName(name);
        object->transform()->SetParent(canvas->transform(), false);
        return object->transform();
    }
};

}  // namespace game
