#pragma once

#include <functional>
#include <vector>

#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

/// What shines as the party's lantern does: it gets darker when half of the oil is gone.
class LanternGlow {
public:
    /// The lights, flames and pictures at this object and below it. `darkest` is what is left of
    /// them when the lantern is empty.
    void Add(const engine::Ref<engine::Transform>& root, float darkest);
    /// Once a frame. 1 is a full lantern.
    void Show(float fullness);

private:
    struct Part {
        float darkest;
        std::function<void(float share)> shine;
    };
    std::vector<Part> parts_;
    int shown_ = -1;
};

}  // namespace game
