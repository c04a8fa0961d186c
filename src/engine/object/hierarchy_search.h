#pragma once

#include <string_view>

#include "engine/object/game_object.h"

namespace engine {

/// Functions that search or change an object and all below it, parents before children. They skip
/// inactive objects.
class HierarchySearch {
public:
    /// Returns the transform of the first object with this name, or null.
    static Ref<Transform> FindTransformByName(const GameObject& root, std::string_view name);
    /// Returns the component T of the first object with this name. Returns null if there is no such
    /// object or it has no T.
    template <class T>
    static Ref<T> FindComponentByName(const GameObject& root, std::string_view name) {
        const auto found = FindTransformByName(root, name);
        return found ? found->template GetComponent<T>() : nullptr;
    }

    static void SetLayerInChildren(GameObject& root, int layer);
};

}  // namespace engine
