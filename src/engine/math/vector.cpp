#include "engine/math/vector.h"

#include <algorithm>

namespace engine {

namespace {

template <FloatVector V>
V Normalized(const V& v) {
    const float length = v.magnitude();
    return length > 1e-5f ? v / length : V::zero;
}

}  // namespace

Vector2 Vector2::normalized() const { return Normalized(*this); }
Vector3 Vector3::normalized() const { return Normalized(*this); }

float Vector3::Angle(const Vector3& from, const Vector3& to) {
    const float lengths = from.magnitude() * to.magnitude();
    if (lengths < 1e-15f) return 0.0f;
    return std::acos(Mathf::Clamp(Dot(from, to) / lengths, -1.0f, 1.0f)) * Mathf::Rad2Deg;
}

Vector3 Vector3::ProjectOnPlane(const Vector3& v, const Vector3& normal) {
    const float squared = normal.sqrMagnitude();
    return squared > 0.0f ? v - normal * (Dot(v, normal) / squared) : v;
}

Vector3 Vector3::MoveTowards(const Vector3& current, const Vector3& target, float maxDistance) {
    const Vector3 offset = target - current;
    const float distance = offset.magnitude();
    return distance <= maxDistance || distance == 0.0f
               ? target
               : current + offset * (maxDistance / distance);
}

Vector3 Vector3::SmoothDamp(const Vector3& current, const Vector3& target, Vector3& velocity,
                            float smoothTime, float deltaTime) {
    const float stiffness = 2.0f / std::max(smoothTime, 0.0001f);
    const float decay = std::exp(-stiffness * deltaTime);
    const Vector3 offset = current - target;
    const Vector3 drift = velocity + offset * stiffness;
    velocity = (velocity - drift * (stiffness * deltaTime)) * decay;
    return target + (offset + drift * deltaTime) * decay;
}

}  // namespace engine
