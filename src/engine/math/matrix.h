#pragma once

#include <array>
#include <bit>

#include "engine/math/quaternion.h"

namespace engine {

/// Transforms column vectors: `a * b` applies `b` first. The sixteen numbers lie column by column,
/// as a shader takes them.
struct alignas(16) Matrix4x4 {
    std::array<Vector4, 4> columns;

    static const Matrix4x4 identity, zero;

    /// Scales first, then rotates (by a unit quaternion), then moves.
    static Matrix4x4 TRS(const Vector3& position, const Quaternion& rotation, const Vector3& scale);

    /// All zero when this matrix has no inverse.
    Matrix4x4 Inverse() const;
    Matrix4x4 Transpose() const;

    /// Divides by w, as a projection needs.
    Vector3 MultiplyPoint(const Vector3& point) const;

    /// For matrices that don't project: faster.
    Vector3 MultiplyPoint3x4(const Vector3& point) const {
        const auto& [x, y, z, position] = columns;
        return MultiplyVector(point) + Vector3{position.x, position.y, position.z};
    }

    /// A direction: turned and scaled, not moved.
    Vector3 MultiplyVector(const Vector3& v) const {
        const auto& [x, y, z, position] = columns;
        return {x.x * v.x + y.x * v.y + z.x * v.z, x.y * v.x + y.y * v.y + z.y * v.z,
                x.z * v.x + y.z * v.y + z.z * v.z};
    }

    friend Vector4 operator*(const Matrix4x4& m, const Vector4& v) {
        return m.columns[0] * v.x + m.columns[1] * v.y + m.columns[2] * v.z + m.columns[3] * v.w;
    }

    friend Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b);
};

inline constexpr Matrix4x4 Matrix4x4::identity{{{{1.0f, 0.0f, 0.0f, 0.0f},
                                                 {0.0f, 1.0f, 0.0f, 0.0f},
                                                 {0.0f, 0.0f, 1.0f, 0.0f},
                                                 {0.0f, 0.0f, 0.0f, 1.0f}}}};
inline constexpr Matrix4x4 Matrix4x4::zero{};

inline Matrix4x4 operator*(const Matrix4x4& a, const Matrix4x4& b) {
    using Lanes [[gnu::vector_size(16)]] = float;
    const auto lanes = [&a](int column) { return std::bit_cast<Lanes>(a.columns[column]); };
    const Lanes x = lanes(0), y = lanes(1), z = lanes(2), w = lanes(3);

    Matrix4x4 product;
    for (int i = 0; i < 4; ++i) {
        const Vector4 column = b.columns[i];
        product.columns[i] =
            std::bit_cast<Vector4>(x * column.x + y * column.y + z * column.z + w * column.w);
    }
    return product;
}

}  // namespace engine
