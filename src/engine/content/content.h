#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/object/game_object.h"

namespace engine {

/// Reads scenes and prefabs from the files under `content/`.
class Content {
public:
    static bool HasScene(std::string_view name);
    /// The root objects, which belong to nobody yet. Raises an error with file and line.
    static std::vector<std::unique_ptr<GameObject>> ReadScene(std::string_view name);
};

}  // namespace engine
