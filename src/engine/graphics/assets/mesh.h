#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/bounds.h"
#include "engine/math/color.h"
#include "engine/object/asset.h"

namespace engine {

/// The shape of a thing: corners, and the triangles between them. A triangle is seen from where its
/// corners run clockwise.
///
/// What a mesh says of its corners stands in one list each, as long as `vertices`; a list that it
/// lacks is empty.
class Mesh : public Asset {
public:
    const std::vector<Vector3>& vertices() const { return vertices_; }
    const std::vector<Vector3>& normals() const { return normals_; }
    /// Along the texture's rows; w is -1 where its columns run the other way.
    const std::vector<Vector4>& tangents() const { return tangents_; }
    const std::vector<Vector2>& uv() const { return uv_; }
    const std::vector<Vector2>& uv2() const { return uv2_; }
    const std::vector<Color32>& colors32() const { return colors32_; }

    /// A new number of corners takes the triangles away, and the bounds are those of the new ones.
    void SetVertices(std::vector<Vector3> vertices);
    void SetNormals(std::vector<Vector3> normals) { Set(normals_, std::move(normals)); }
    void SetTangents(std::vector<Vector4> tangents) { Set(tangents_, std::move(tangents)); }
    void SetUv(std::vector<Vector2> uv) { Set(uv_, std::move(uv)); }
    void SetUv2(std::vector<Vector2> uv2) { Set(uv2_, std::move(uv2)); }
    void SetColors32(std::vector<Color32> colors) { Set(colors32_, std::move(colors)); }

    int vertexCount() const { return static_cast<int>(vertices_.size()); }

    /// Each part is drawn with a material of its own.
    int subMeshCount() const { return static_cast<int>(triangles_.size()); }
    /// Three corners each. A part that isn't there is an error.
    const std::vector<int>& GetTriangles(int subMesh = 0) const;
    /// Adds the parts that are missing. A corner that isn't there is an error.
    void SetTriangles(std::vector<int> triangles, int subMesh = 0);

    /// Those of quads with four corners each, in the order of `Rect::corners`.
    static std::vector<int> QuadTriangles(size_t firstQuad, size_t count);
    /// Smooth where triangles share a corner.
    void RecalculateNormals();
    /// From the normals and `uv`.
    void RecalculateTangents();
    void Clear();

    const Bounds& bounds() const { return bounds_; }

    /// Another number than before whenever something has changed.
    uint32_t version() const { return version_; }

    std::unique_ptr<Asset> Copy() const override;

private:
    template <class T>
    void Set(std::vector<T>& list, std::vector<T> values) {
        list = std::move(values);
        ++version_;
    }

    std::vector<Vector3> vertices_;
    std::vector<Vector3> normals_;
    std::vector<Vector4> tangents_;
    std::vector<Vector2> uv_;
    std::vector<Vector2> uv2_;
    std::vector<Color32> colors32_;
    std::vector<std::vector<int>> triangles_;
    Bounds bounds_;
    uint32_t version_ = 0;
};

}  // namespace engine
