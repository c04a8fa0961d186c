#pragma once

#include <vector>

#include "engine/graphics/assets/material.h"
#include "engine/graphics/assets/mesh.h"
#include "engine/object/behaviour.h"

namespace game {

class BezierPath;

/// Repeats a mesh along the `BezierPath` beside it: each segment has a child of its own, and a
/// `ShapeMesh` there bends the whole mesh along it. So a fence or a rail is made of equal pieces,
/// which one can't walk through.
class SegmentMeshSpawner : public engine::Behaviour {
public:
    engine::Ref<engine::Mesh> mesh;
    engine::Ref<engine::Material> material;
    /// Turns the mesh, in degrees, so that its length lies along x.
    engine::Vector3 rotation;
    /// How thick it is; its length is the segment's.
    float scale = 1.0f;
    /// Wanted when one of the above has changed. The children are made anew in the next update, as
    /// they are when the path has other nodes.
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
