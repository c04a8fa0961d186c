#include "engine/object/hierarchy_search.h"

namespace engine {

Ref<Transform> HierarchySearch::FindTransformByName(const GameObject& root, std::string_view name) {
    for (const auto& transform : root.GetComponentsInChildren<Transform>()) {
        if (transform->name() == name) return transform;
    }
    return nullptr;
}

void HierarchySearch::SetLayerInChildren(GameObject& root, int layer) {
    for (const auto& transform : root.GetComponentsInChildren<Transform>()) {
        transform->gameObject()->layer = layer;
    }
}

}  // namespace engine
