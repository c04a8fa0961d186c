#pragma once

#include "engine/math/quaternion.h"

namespace engine {
class Transform;
}

namespace game {

/// A copy of a transform's local position, rotation and scale, which can be interpolated and
/// restored.
struct TransformSnapshot {
    engine::Vector3 scale = engine::Vector3::one;
    /// The rotation as Euler angles in degrees.
    engine::Vector3 eulerAngles;
    engine::Vector3 position;

    static TransformSnapshot Capture(const engine::Transform& transform);
    /// Interpolates the angles as plain numbers: from 350 to 10 degrees, the object turns backwards
    /// by 340 degrees instead of forwards by 20.
    static TransformSnapshot Lerp(const TransformSnapshot& a, const TransformSnapshot& b, float t);

    void ApplyTo(engine::Transform& transform) const;
    engine::Quaternion Rotation() const { return engine::Quaternion::Euler(eulerAngles); }
};

}  // namespace game
