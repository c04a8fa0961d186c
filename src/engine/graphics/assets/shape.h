#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/graphics/assets/mesh.h"
#include "engine/math/quaternion.h"

namespace engine {

/// A solid that models are put together from. One of the first five says what it is.
struct Shape {
    /// Its size.
    Vector3 box;
    /// Diameter and height.
    Vector2 cylinder;
    /// Diameter.
    float sphere = 0.0f;
    /// An outline that turns about the upright axis: distances from it and heights, from the bottom
    /// to the top.
    std::vector<Vector2> lathe;
    /// A round thing that bends: the places that its middle passes, each with the radius there. Its
    /// ends are round.
    std::vector<Vector4> limb;

    /// The radius of a box's or cylinder's rounded edges. Those of a box take 32 triangles.
    float bevel = 0.0f;
    /// Around a round shape. Up to 8 of them are flat, so that 6 make a hexagon.
    int sides = 48;

    /// Its middle.
    Vector3 at;
    Quaternion rotation;
    Vector3 scale = Vector3::one;
    Color color = Color::white;
    /// Which of the renderer's materials it shows.
    int material = 0;

    static void Describe(Type<Shape>& type);

    /// Too many sides or materials raise an argument error.
    static std::unique_ptr<Mesh> BuildMesh(std::span<const Shape> shapes);
};

}  // namespace engine
