#pragma once

#include <LinearMath/btTransform.h>

#include "engine/math/quaternion.h"

namespace engine {

// These functions convert vectors and quaternions to and from Bullet's types. They needn't reverse
// an axis: Bullet works with the engine's left-handed coordinates too.

inline btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }

inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

}  // namespace engine
