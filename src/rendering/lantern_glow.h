#pragma once

#include <functional>
#include <vector>

#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

/// Dims objects together with the party's lantern, the light that the party carries and that burns
/// down. The objects begin to dim when the lantern is less than half full.
class LanternGlow {
public:
    /// Adds the lights, emissive materials and images of this object and its descendants. `darkest`
    /// is the fraction of their brightness that remains when the lantern is empty.
    void Add(const engine::Ref<engine::Transform>& root, float darkest);
    /// Updates the brightness of all added objects. Call it once per frame. `fullness` goes from 0
    /// for an empty lantern to 1 for a full one.
    void Show(float fullness);

private:
    struct Part {
        /// Fraction of the brightness that remains when the lantern is empty.
        float darkest;
        /// Sets the brightness to `share` (0 to 1) times the original brightness.
        std::function<void(float share)> shine;
    };
    std::vector<Part> parts_;
    /// Brightness step that is shown, from 0 to 64; -1 before the first `Show` and after `Add`.
    int shown_ = -1;
};

}  // namespace game
