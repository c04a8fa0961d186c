#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Material;
class Texture;

struct DrawVertex {
    Vector3 position;
    Color32 color;
    Vector2 uv;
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

        bool operator==(const Paint&) const = default;
    };

    /// Four corners a quad: bottom left, top left, top right, bottom right.
    void AddQuads(std::span<const DrawVertex> corners, const Paint& paint);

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
    std::vector<DrawVertex> vertices_;
    std::vector<uint32_t> indices_;
    std::vector<Batch> batches_;
    uint64_t version_ = 0;
};

}  // namespace engine
