#pragma once

#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"

namespace engine {

class Camera;

/// Bands through points that face a camera, collected for a mesh. Places are those of the world.
struct Ribbons {
    /// At the first point and at the last one.
    struct Ends {
        float startWidth;
        float endWidth;
        Color startColor;
        Color endColor;
    };
    /// One that goes nowhere adds nothing.
    void Add(const std::vector<Vector3>& points, const Ends& ends, const Camera& camera);

    std::vector<Vector3> vertices;
    std::vector<Vector2> uvs;
    std::vector<Color32> colors;
    std::vector<int> triangles;
};

}  // namespace engine
