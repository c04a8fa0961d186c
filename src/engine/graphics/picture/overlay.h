#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/picture/draw_list.h"

namespace engine {

class Camera;

/// Something flat: a canvas. It stands among the things of the world, or lies over all that a
/// camera shows, or over the whole screen.
class Overlay {
public:
    virtual ~Overlay() = default;

    /// Whether this camera shows it. Null stands for the screen: then it lies over what all cameras
    /// show, and its positions are pixels.
    virtual bool IsShownBy(const Camera* camera) const = 0;
    /// Higher ones lie on top, also of a camera's sprites, lines and particles.
    virtual int overlayOrder() const = 0;
    /// Its place in the world: there figures before it hide it, and the camera's effects change its
    /// colors. Without one it lies over all things of the same order, in its own colors.
    virtual std::optional<Vector3> overlayPlace() const { return std::nullopt; }
    /// What it shows now. The list stays where it is from `Show` to `Hide`, and most of the time
    /// nothing in it changes.
    virtual const DrawList& Draw() = 0;

    /// From `Show` to `Hide` it is asked in each frame.
    static void Show(Overlay& overlay);
    static void Hide(Overlay& overlay);

    struct Drawn {
        const DrawList* list;
        int order;
        std::optional<Vector3> place;
        /// The list as a mesh, with a part for each batch, if it has a place.
        Mesh* mesh;
    };
    /// What this camera shows (what lies over the screen when null): by order, and among equals in
    /// that of `Show`.
    static std::vector<Drawn> DrawAll(const Ref<Camera>& camera);

private:
    Mesh* MeshOf(const DrawList& list);

    Mesh mesh_;
    uint64_t meshVersion_ = 0;
};

}  // namespace engine
