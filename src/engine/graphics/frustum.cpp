#include "engine/graphics/frustum.h"

namespace engine {

Matrix4x4 Perspective(float degrees, float aspect, float near, float far) {
    const float height = 1.0f / std::tan(degrees / 2.0f * Mathf::Deg2Rad);
    const float depth = far - near;
    return {{{{height / aspect, 0.0f, 0.0f, 0.0f},
              {0.0f, height, 0.0f, 0.0f},
              {0.0f, 0.0f, (far + near) / depth, 1.0f},
              {0.0f, 0.0f, -2.0f * far * near / depth, 0.0f}}}};
}

Matrix4x4 Orthographic(float halfHeight, float aspect, float near, float far) {
    const float depth = far - near;
    return {{{{1.0f / (halfHeight * aspect), 0.0f, 0.0f, 0.0f},
              {0.0f, 1.0f / halfHeight, 0.0f, 0.0f},
              {0.0f, 0.0f, 2.0f / depth, 0.0f},
              {0.0f, 0.0f, -(far + near) / depth, 1.0f}}}};
}

Frustum::Frustum(const Matrix4x4& worldToPicture) {
    const Matrix4x4 rows = worldToPicture.Transpose();
    const Vector4& w = rows.columns[3];
    for (size_t axis = 0; axis < 3; ++axis) {
        planes_[axis * 2] = w + rows.columns[axis];
        planes_[axis * 2 + 1] = w - rows.columns[axis];
    }
}

}  // namespace engine
