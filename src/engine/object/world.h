#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/object/game_object.h"

namespace engine {

/// Root objects that live and die together: those of one scene, or those kept for good.
struct ObjectGroup {
    int handle = 0;
    std::string name;
    bool isLoaded = false;
    ObjectList roots;
};

/// All objects that run. Behind `State`; the game sees it through `Scene` and `SceneManager`.
struct World {
    /// In the order of loading.
    std::vector<std::unique_ptr<ObjectGroup>> scenes;
    ObjectGroup kept;
    int activeScene = 0;
    int lastHandle = 0;

    ObjectGroup* Find(int handle);
    ObjectGroup& Add(std::string name);
    /// The active scene. When that is gone the next one takes its place, if need be a new one.
    ObjectGroup& Active();

    /// Scenes first, then the kept objects.
    std::vector<GameObject*> Roots() const;
};

}  // namespace engine
