#pragma once

#include <vector>

#include "engine/graphics/passes/graphics.h"
#include "engine/graphics/picture/picture.h"

namespace engine {

class Camera;
class Frustum;

/// A part of a renderer or an overlay that is to be drawn.
struct ScenePart {
    /// Lower ones are drawn first; among equals, who was made earlier, and overlays last.
    uint64_t order;
    uint32_t serial;
    /// The place of its material among those of the renderer or overlay.
    int slot = 0;
    /// Null for an overlay.
    const Renderer* renderer = nullptr;
    /// Null for an overlay without a place in the world.
    Mesh* mesh = nullptr;
    const Bounds* bounds = nullptr;
    const DrawList* overlay = nullptr;
    /// Set for what was drawn for this frame alone.
    const Graphics::DrawnMesh* drawn = nullptr;

    MeshDraw Draw() const;
    PlacedMesh Place() const {
        return {drawn ? drawn->localToWorld : renderer->localToWorld(), mesh, subMesh()};
    }
    /// The last part of a mesh has all materials that are left over.
    int subMesh() const { return std::min(slot, mesh->subMeshCount() - 1); }
    bool operator<(const ScenePart& other) const {
        if (order != other.order) return order < other.order;
        return serial != other.serial ? serial < other.serial : slot < other.slot;
    }
};

/// What of all scenes a camera shows, and in which order.
class SceneParts {
public:
    /// Finds what stands in the camera's view, and with shadows also what may throw one into it.
    void Find(const Camera& camera, const Frustum& view, bool hasShadows);

    /// In the order of drawing: first the solid ones, which hide what is behind them.
    const std::vector<ScenePart>& seen() const { return seen_; }
    std::span<const ScenePart> solid() const { return {seen_.data(), solidCount_}; }
    /// Around all that is seen, but for what has no end.
    const Box& seenBox() const { return seenBox_; }
    /// Alike ones follow each other.
    const std::vector<ScenePart>& casters() const { return casters_; }
    const Box& casterBox() const { return casterBox_; }

private:
    void AddRenderers(const Camera& camera, const Frustum& view, bool hasShadows);
    void AddDrawnMeshes(const Camera& camera, const Frustum& view);
    void AddOverlays(const Camera& camera, const Frustum& view);
    /// Has the ground and walls drawn after what stands before them: what is hidden costs nothing.
    void HideFarParts(const Camera& camera);

    std::vector<ScenePart> seen_;
    size_t solidCount_ = 0;
    std::vector<ScenePart> casters_;
    Box seenBox_;
    Box casterBox_;
};

}  // namespace engine
