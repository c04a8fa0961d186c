#pragma once

#include "engine/math/quaternion.h"

namespace engine {
class Transform;
}

namespace game {

/// Where a transform stood in its parent, to be blended and given back.
struct TransformSnapshot {
    engine::Vector3 scale = engine::Vector3::one;
    /// In degrees.
    engine::Vector3 eulerAngles;
    engine::Vector3 position;

    static TransformSnapshot Capture(const engine::Transform& transform);
    /// Number by number: from 350 to 10 degrees it turns the long way round.
    static TransformSnapshot Lerp(const TransformSnapshot& a, const TransformSnapshot& b, float t);

    void ApplyTo(engine::Transform& transform) const;
    engine::Quaternion Rotation() const { return engine::Quaternion::Euler(eulerAngles); }
};

}  // namespace game
