#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/material.h"
#include "engine/math/rect.h"

namespace engine {

struct DrawVertex {
    Vector3 position;
    Color32 color;
    Vector2 uv;
    /// For what else the material's shader needs to know of a corner.
    Vector2 uv2;
};

/// Flat things, drawn one over the other in the order of adding.
/// Positions are those of the world; over the screen, these are pixels.
class DrawList {
public:
    struct Paint {
        /// Null for the one that shows texture and vertex color as they are.
        Ref<Material> material;
        /// Null for the material's own, or plain white.
        Ref<Texture> texture;
        /// In pixels from the lower left corner of the picture: nothing shows outside.
        std::optional<Rect> clip;

        bool operator==(const Paint&) const = default;
    };

    /// Four corners a quad: bottom left, top left, top right, bottom right.
    void AddQuads(std::span<const DrawVertex> corners, const Paint& paint);
    /// Three indices a triangle, counted within `vertices`.
    void AddTriangles(std::span<const DrawVertex> vertices, std::span<const uint32_t> indices,
                      const Paint& paint);

    /// Neighbours that are painted alike: one call to the device.
    struct Batch {
        Paint paint;
        size_t firstIndex = 0;
        size_t indexCount = 0;
    };
    const std::vector<Batch>& batches() const { return batches_; }
    const std::vector<DrawVertex>& vertices() const { return vertices_; }
    const std::vector<uint32_t>& indices() const { return indices_; }

    void Clear();

    /// Changes with everything above, and no other list ever has the same: a device that has seen
    /// it can keep what it made of the list.
    uint64_t version() const { return version_; }

private:
    /// Room for the indices of what comes next.
    std::span<uint32_t> Extend(size_t indexCount, const Paint& paint);

    std::vector<DrawVertex> vertices_;
    std::vector<uint32_t> indices_;
    std::vector<Batch> batches_;
    uint64_t version_ = 0;
};

}  // namespace engine
