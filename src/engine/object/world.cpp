#include "engine/object/world.h"

namespace engine {

ObjectGroup* World::Find(int handle) {
    for (auto& scene : scenes) {
        if (scene->handle == handle) return scene.get();
    }
    return nullptr;
}

ObjectGroup& World::Add(std::string name) {
    auto scene = std::make_unique<ObjectGroup>();
    scene->handle = ++lastHandle;
    scene->name = std::move(name);
    return *scenes.emplace_back(std::move(scene));
}

ObjectGroup& World::Active() {
    if (ObjectGroup* scene = Find(activeScene)) return *scene;
    auto next =
        std::find_if(scenes.begin(), scenes.end(), [](auto& scene) { return scene->isLoaded; });
    ObjectGroup& scene = next == scenes.end() ? Add("") : **next;
    scene.isLoaded = true;
    activeScene = scene.handle;
    return scene;
}

std::vector<GameObject*> World::Roots() const {
    std::vector<GameObject*> roots;
    for (auto& scene : scenes) {
        for (auto& root : scene->roots) roots.push_back(root.get());
    }
    for (auto& root : kept.roots) roots.push_back(root.get());
    return roots;
}

}  // namespace engine
