#pragma once

#include "engine/math/vector.h"

namespace game {

/// Where a projectile meets a target that keeps its course.
struct InterceptMath {
    /// In seconds, for a target that is seen at `distance` from the projectile, whose speed is
    /// `speed`; -1 when it never gets there.
    static float InterceptTime(const engine::Vector3& distance, const engine::Vector3& velocity,
                               float speed);
    /// Where they meet in the world, from where the target was a frame ago. The target's own when
    /// they never meet.
    static engine::Vector3 InterceptPoint(const engine::Vector3& shooter,
                                          const engine::Vector3& target,
                                          const engine::Vector3& previousTarget, float speed);
};

}  // namespace game
