#include "engine/content/content.h"

#include "engine/base/error.h"

namespace engine {

bool Content::HasScene(std::string_view) { return false; }

std::vector<std::unique_ptr<GameObject>> Content::ReadScene(std::string_view name) {
    throw Error("there is no scene " + std::string(name));
}

}  // namespace engine
