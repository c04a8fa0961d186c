#pragma once

#include <string>

#include "engine/object/behaviour.h"
#include "engine/scene/scene.h"

namespace game {

// Components that refer to a scene or load one.

/// Refers to the scene that has the same name as this component's game object.
class SceneNameTag : public engine::Behaviour {
public:
    const std::string& get_SceneName() const { return name(); }
    /// Returns the scene, or an invalid one if there is none with this name.
    engine::Scene GetScene() const;

    static void Describe(engine::Type<SceneNameTag>& type) { type.Base<Behaviour>(); }
};

/// Loads a scene when a button is clicked. The button's `onClick` must call `Load`.
class SceneLoadButton : public engine::Behaviour {
public:
    std::string scene = "title";

    /// Loads the scene, which replaces all loaded scenes.
    void Load();

    static void Describe(engine::Type<SceneLoadButton>& type);
};

}  // namespace game
