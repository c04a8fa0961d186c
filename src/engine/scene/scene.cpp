#include "engine/scene/scene.h"

#include "engine/base/state.h"
#include "engine/object/world.h"

namespace engine {

bool Scene::IsValid() const { return State<World>().Find(handle_) != nullptr; }

const std::string& Scene::name() const {
    static const std::string none;
    const ObjectGroup* scene = State<World>().Find(handle_);
    return scene ? scene->name : none;
}

bool Scene::isLoaded() const {
    const ObjectGroup* scene = State<World>().Find(handle_);
    return scene && scene->isLoaded;
}

std::vector<Ref<GameObject>> Scene::GetRootGameObjects() const {
    std::vector<Ref<GameObject>> roots;
    if (const ObjectGroup* scene = State<World>().Find(handle_)) {
        for (auto& root : scene->roots) roots.emplace_back(root.get());
    }
    return roots;
}

}  // namespace engine
