#pragma once

#include <string_view>

#include "engine/object/game_object.h"

namespace engine {

/// Looks through an object and all below it, parents before children, but for what is inactive.
class HierarchySearch {
public:
    /// The first one of this name, or null.
    static Ref<Transform> FindTransformByName(const GameObject& root, std::string_view name);
    /// The component of the first one of this name, or null.
    template <class T>
    static Ref<T> FindComponentByName(const GameObject& root, std::string_view name) {
        const auto found = FindTransformByName(root, name);
        return found ? found->template GetComponent<T>() : nullptr;
    }

    static void SetLayerInChildren(GameObject& root, int layer);
};

}  // namespace engine
