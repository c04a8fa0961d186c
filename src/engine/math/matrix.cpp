#include "engine/math/matrix.h"

#include <glm/mat4x4.hpp>
#include <glm/matrix.hpp>

namespace engine {

Matrix4x4 Matrix4x4::TRS(const Vector3& position, const Quaternion& rotation,
                         const Vector3& scale) {
    const auto& [x, y, z, w] = rotation;
    return {{{{scale.x * (1.0f - 2.0f * (y * y + z * z)), scale.x * 2.0f * (x * y + z * w),
               scale.x * 2.0f * (x * z - y * w), 0.0f},
              {scale.y * 2.0f * (x * y - z * w), scale.y * (1.0f - 2.0f * (x * x + z * z)),
               scale.y * 2.0f * (y * z + x * w), 0.0f},
              {scale.z * 2.0f * (x * z + y * w), scale.z * 2.0f * (y * z - x * w),
               scale.z * (1.0f - 2.0f * (x * x + y * y)), 0.0f},
              {position.x, position.y, position.z, 1.0f}}}};
}

Matrix4x4 Matrix4x4::Inverse() const {
    const auto matrix = std::bit_cast<glm::mat4>(columns);
    return glm::determinant(matrix) == 0.0f ? zero : std::bit_cast<Matrix4x4>(glm::inverse(matrix));
}

Matrix4x4 Matrix4x4::Transpose() const {
    return std::bit_cast<Matrix4x4>(glm::transpose(std::bit_cast<glm::mat4>(columns)));
}

Vector3 Matrix4x4::MultiplyPoint(const Vector3& point) const {
    const Vector4 result = *this * Vector4{point.x, point.y, point.z, 1.0f};
    return Vector3{result.x, result.y, result.z} / result.w;
}

}  // namespace engine
