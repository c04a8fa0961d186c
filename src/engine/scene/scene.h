#pragma once

#include <string>
#include <vector>

#include "engine/object/ref.h"

namespace engine {

class GameObject;

/// Names a loaded scene, or one that is loading. A scene that is gone, and one that never was, is
/// invalid: it has no name, no objects and isn't loaded.
class Scene {
public:
    Scene() = default;
    explicit Scene(int handle) : handle_(handle) {}

    int handle() const { return handle_; }
    bool IsValid() const;
    const std::string& name() const;
    /// All its objects have woken.
    bool isLoaded() const;
    /// In order, inactive ones too.
    std::vector<Ref<GameObject>> GetRootGameObjects() const;

    friend bool operator==(const Scene&, const Scene&) = default;

private:
    int handle_ = 0;
};

}  // namespace engine
