#pragma once

#include <string_view>

#include "engine/object/game_object.h"

namespace game {

/// Looks through an object and all below it, parents before children, but for what is inactive.
class HierarchySearch {
public:
    /// The first one of this name, or null.
    static engine::Ref<engine::Transform> FindTransformByName(const engine::GameObject& root,
                                                              std::string_view name);
    /// The component of the first one of this name, or null.
    template <class T>
    static engine::Ref<T> FindComponentByName(const engine::GameObject& root,
                                              std::string_view name) {
        const auto found = FindTransformByName(root, name);
        return found ? found->template GetComponent<T>() : nullptr;
    }

    static void SetLayerInChildren(engine::GameObject& root, int layer);
};

}  // namespace game
