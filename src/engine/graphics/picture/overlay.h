#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/picture/draw_list.h"

namespace engine {

class Camera;

/// A flat image such as a canvas. It is an object in the world, or covers the view of a camera or
/// the whole screen.
class Overlay {
public:
    virtual ~Overlay() = default;

    /// Returns whether this camera shows the overlay. If `camera` is null, returns whether the
    /// overlay covers the screen and thus the images of all cameras. Its positions are then pixels.
    virtual bool IsShownBy(const Camera* camera) const = 0;
    /// Returns the drawing order. An overlay is on top of overlays with a lower order, and of
    /// sprites, lines and particles with a lower `sortingOrder`.
    virtual int overlayOrder() const = 0;
    /// Returns the position of an overlay that is an object in the world: objects in front hide it,
    /// and all effects of the camera apply to it. Returns `nullopt` for an overlay that covers all
    /// objects of the same order. Of the camera's effects, only gain and flashes apply to such an
    /// overlay.
    virtual std::optional<Vector3> overlayPlace() const { return std::nullopt; }
    /// Returns the quads to draw in this frame. The list must have the same address from `Show` to
    /// `Hide`, and the same version while nothing changes.
    virtual const DrawList& Draw() = 0;

    /// Draws the overlay in all frames until `Hide`.
    static void Show(Overlay& overlay);
    static void Hide(Overlay& overlay);

    struct Drawn {
        const DrawList* list;
        int order;
        std::optional<Vector3> place;
        /// The list as a mesh with one submesh for each batch; null if `place` is `nullopt`.
        Mesh* mesh;
    };
    /// Returns the overlays that this camera shows, or those that cover the screen if `camera` is
    /// null. They are sorted by their order. Overlays of the same order are sorted by the time of
    /// `Show`.
    static std::vector<Drawn> DrawAll(const Ref<Camera>& camera);

private:
    Mesh* MeshOf(const DrawList& list);

    Mesh mesh_;
    uint64_t meshVersion_ = 0;
};

}  // namespace engine
