#pragma once

#include "engine/math/vector.h"

namespace engine {

/// A rotation. Angles are degrees; a positive one turns clockwise for who looks along the axis
/// from behind: 90 about `up` turns `forward` to `right`.
struct Quaternion {
    float x = 0.0f;
    float y = 0.0f;
    float z = 0.0f;
    float w = 1.0f;

    constexpr Quaternion() = default;
    constexpr Quaternion(float x, float y, float z, float w) : x(x), y(y), z(z), w(w) {}

    static const Quaternion identity;

    /// Turns about z first, then about x, then about y.
    static Quaternion Euler(float x, float y, float z);
    static Quaternion Euler(const Vector3& degrees) {
        return Euler(degrees.x, degrees.y, degrees.z);
    }

    /// `axis` may have any length; a zero one gives identity.
    static Quaternion AngleAxis(float degrees, const Vector3& axis);

    /// Turns `Vector3::forward` to `forward` and `Vector3::up` as near to `up` as that allows.
    /// A zero `forward` gives identity.
    static Quaternion LookRotation(const Vector3& forward, const Vector3& up = Vector3::up);

    /// The shortest turn from one direction to the other; identity when one is zero.
    static Quaternion FromToRotation(const Vector3& from, const Vector3& to);

    static constexpr float Dot(const Quaternion& a, const Quaternion& b) {
        return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;
    }

    /// Both go the shorter way round, clamp `t` to 0..1 and return a unit quaternion. `Slerp` turns
    /// at an even speed. On the way to the quaternion of four zeros nothing turns.
    static Quaternion Lerp(const Quaternion& a, const Quaternion& b, float t);
    static Quaternion Slerp(const Quaternion& a, const Quaternion& b, float t);

    /// Of length 1; identity when there is no direction to keep.
    Quaternion normalized() const;

    /// Undoes this rotation, which must be of length 1.
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }

    /// The angles for `Euler`, each 0..360; all 0 for four zeros.
    Vector3 eulerAngles() const;

    constexpr bool Equals(const Quaternion& other) const {
        return x == other.x && y == other.y && z == other.z && w == other.w;
    }

    /// Turns by `b` first, then by `a`.
    friend constexpr Quaternion operator*(const Quaternion& a, const Quaternion& b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
                a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,
                a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }

    friend constexpr Vector3 operator*(const Quaternion& rotation, const Vector3& v) {
        const Vector3 axis{rotation.x, rotation.y, rotation.z};
        const Vector3 across = Vector3::Cross(axis, v) * 2.0f;
        return v + across * rotation.w + Vector3::Cross(axis, across);
    }

    /// Nearly the same rotation: about a sixth of a degree apart. `Equals` compares exactly.
    friend constexpr bool operator==(const Quaternion& a, const Quaternion& b) {
        return Dot(a, b) > 0.999999f;
    }
};

inline constexpr Quaternion Quaternion::identity{0.0f, 0.0f, 0.0f, 1.0f};

}  // namespace engine
