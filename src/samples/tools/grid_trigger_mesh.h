#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/object/behaviour.h"

namespace game {

/// Makes a flat grid when it starts, such as the surface of a pond, and has the box collider
/// beside it reach from there down, as a trigger. The object's middle is that of the grid.
class GridTriggerMesh : public engine::Behaviour {
public:
    /// Squares of one unit along x and z. Without any there is no mesh.
    int xSize = 0;
    int zSize = 0;
    /// In units.
    int depth = 0;

    static void Describe(engine::Type<GridTriggerMesh>& type);

private:
    void Start();
    void MakeMesh();

    engine::Mesh mesh_;
};

}  // namespace game
