#pragma once

#include <vector>

#include "engine/graphics/assets/material.h"
#include "engine/graphics/assets/mesh.h"
#include "engine/object/behaviour.h"

namespace game {

class BezierPath;

/// Repeats a mesh along the `BezierPath` of the same object, for example to make a fence or a rail.
/// Creates a child object with a collider for each segment of the path. The child shows the whole
/// mesh, which a `ShapeMesh` bends along the segment.
class SegmentMeshSpawner : public engine::Behaviour {
public:
    engine::Ref<engine::Mesh> mesh;
    engine::Ref<engine::Material> material;
    /// Angles in degrees that rotate the mesh so that its length is along the x axis.
    engine::Vector3 rotation;
    /// Factor for the width and height of the mesh. Its length is always that of the segment.
    float scale = 1.0f;
    /// Makes the next update create the children again. Call this after you have changed one of the
    /// fields above. It is called automatically when nodes of the path are added or removed.
    void MarkDirty() { isDirty_ = true; }

    static void Describe(engine::Type<SegmentMeshSpawner>& type);

private:
    void OnEnable();
    void Update();
    void Generate();

    engine::Ref<BezierPath> path_;
    std::vector<engine::Ref<engine::GameObject>> generated_;
    bool isDirty_ = true;
};

}  // namespace game
