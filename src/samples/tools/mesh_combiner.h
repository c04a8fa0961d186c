#pragma once

#include <span>
#include <vector>

#include "engine/graphics/assets/mesh.h"
#include "engine/math/matrix.h"
#include "engine/object/behaviour.h"

namespace game {

/// A part of a mesh, and where it goes.
struct MeshInstance {
    engine::Ref<engine::Mesh> mesh;
    int subMesh = 0;
    engine::Matrix4x4 matrix = engine::Matrix4x4::identity;
};

/// Makes one mesh of many.
class CombinedMeshBuilder {
public:
    /// An instance without a mesh is left out. What none of the meshes says of its corners, the new
    /// one doesn't say either; where some do, the others have zeros there, and white for a color.
    ///
    /// With `stitchStrips`, triangles without an area lead from part to part. If a part is empty,
    /// it is as if that was off.
    static engine::Ref<engine::Mesh> Build(std::span<const MeshInstance> instances,
                                           bool stitchStrips);

    // Each copies a list into a longer one, from `offset` on, which it moves on by `vertexCount`.

    static void CopyPoints(int vertexCount, const std::vector<engine::Vector3>& source,
                           std::vector<engine::Vector3>& destination, int& offset,
                           const engine::Matrix4x4& matrix);
    /// They come out with a length of 1, or of 0 when the matrix leaves next to nothing of them.
    static void CopyNormals(int vertexCount, const std::vector<engine::Vector3>& source,
                            std::vector<engine::Vector3>& destination, int& offset,
                            const engine::Matrix4x4& matrix);
    /// As normals; w stays.
    static void CopyTangents(int vertexCount, const std::vector<engine::Vector4>& source,
                             std::vector<engine::Vector4>& destination, int& offset,
                             const engine::Matrix4x4& matrix);
    static void CopyUvs(int vertexCount, const std::vector<engine::Vector2>& source,
                        std::vector<engine::Vector2>& destination, int& offset);
    static void CopyColors(int vertexCount, const std::vector<engine::Color32>& source,
                           std::vector<engine::Color32>& destination, int& offset);
};

/// Puts the meshes below it together when it starts, so that a set of things that stand still is
/// drawn with one call for each of its materials. Their own renderers are switched off.
class MeshCombiner : public engine::Behaviour {
public:
    /// As `CombinedMeshBuilder::Build` has it.
    bool stitchStrips = true;

    void Combine();

    static void Describe(engine::Type<MeshCombiner>& type);

private:
    void OnDestroy();

    std::vector<engine::Ref<engine::Mesh>> meshes_;
};

}  // namespace game
