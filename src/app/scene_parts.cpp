#include "app/scene_parts.h"

#include "engine/object/describe.h"
#include "engine/scene/scene_manager.h"

namespace game {

using engine::SceneManager;

engine::Scene SceneNameTag::GetScene() const {
    return SceneManager::GetSceneByName(get_SceneName());
}

void SceneLoadButton::Load() { SceneManager::LoadScene(scene); }

void SceneLoadButton::Describe(engine::Type<SceneLoadButton>& type) {
    type.Base<Behaviour>();
    type.Field("scene", &SceneLoadButton::scene);
    type.Method("Load", &SceneLoadButton::Load);
}

}  // namespace game
