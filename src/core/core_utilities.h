#pragma once

#include "engine/math/vector.h"

namespace game {

/// Small functions without a state of their own that every room calls.
class CoreUtilities {
public:
    /// Each axis by itself between its two bounds.
    static engine::Vector3 RandomVector3(const engine::Vector3& min, const engine::Vector3& max);
};

}  // namespace game
