#pragma once

#include <string>

#include "engine/object/behaviour.h"
#include "engine/scene/scene.h"

namespace game {

// For scenes that lead to others.

/// Its object has the name of a scene, and stands for it.
class SceneNameTag : public engine::Behaviour {
public:
    const std::string& get_SceneName() const { return name(); }
    /// Invalid while the scene isn't there.
    engine::Scene GetScene() const;

    static void Describe(engine::Type<SceneNameTag>& type) { type.Base<Behaviour>(); }
};

/// Stands beside a button whose `onClick` is wired to `Load`.
class SceneLoadButton : public engine::Behaviour {
public:
    std::string scene = "title";

    /// In place of all scenes that are there.
    void Load();

    static void Describe(engine::Type<SceneLoadButton>& type);
};

}  // namespace game
