#pragma once

#include <span>
#include <unordered_map>

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/opengl/asset_cache.h"
#include "engine/graphics/opengl/owned.h"
#include "engine/graphics/picture/draw_list.h"
#include "engine/math/matrix.h"

namespace engine::opengl {

/// The device's copies of meshes and draw lists, and the places where meshes stand.
class Geometry {
public:
    /// What the draws from here on choose their places from.
    void SetPlaces(std::span<const Matrix4x4> places);
    /// Draws a part of the mesh at so many places, from the first on.
    void Draw(const Mesh& mesh, int subMesh, size_t firstPlace, size_t count);

    /// Makes the list the one that `Draw` takes batches of.
    void Use(const DrawList& list);
    void Draw(const DrawList::Batch& batch);

    /// Frees what belongs to meshes that are gone, and lists that weren't drawn since the last
    /// call.
    void Sweep();

private:
    struct Kept {
        VertexArray array;
        Buffer vertices;
        Buffer indices;
        std::optional<uint32_t> version;
        /// Where each part of a mesh begins, and the end.
        std::vector<size_t> starts;
        bool isUsed = false;
    };

    static void Upload(const Mesh& mesh, Kept& kept);
    static void Upload(const DrawList& list, Kept& kept);

    AssetCache<Kept> meshes_;
    /// By their version.
    std::unordered_map<uint64_t, Kept> lists_;
    Buffer places_;
};

}  // namespace engine::opengl
