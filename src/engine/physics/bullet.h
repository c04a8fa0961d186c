#pragma once

#include <LinearMath/btTransform.h>

#include "engine/math/quaternion.h"

namespace engine {

// These functions convert vectors and quaternions to and from Bullet's types. The numbers stay the
// same, because Bullet works with left-handed coordinates as well as with right-handed ones.

inline btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }

inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

}  // namespace engine
