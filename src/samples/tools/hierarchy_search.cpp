#include "samples/tools/hierarchy_search.h"

namespace game {

using engine::Transform;

engine::Ref<Transform> HierarchySearch::FindTransformByName(const engine::GameObject& root,
                                                            std::string_view name) {
    for (const auto& transform : root.GetComponentsInChildren<Transform>()) {
        if (transform->name() == name) return transform;
    }
    return nullptr;
}

void HierarchySearch::SetLayerInChildren(engine::GameObject& root, int layer) {
    for (const auto& transform : root.GetComponentsInChildren<Transform>()) {
        transform->gameObject()->layer = layer;
    }
}

}  // namespace game
