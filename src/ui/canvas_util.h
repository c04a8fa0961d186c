#pragma once

#include <optional>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class Component;
class Transform;
}  // namespace engine

namespace game {

class GraphicFader;

class CanvasUtil {
public:
    /// Creates a fader that can cover the area of `parent` with a color, by copying the fader of
    /// `ScreenFader`, which must exist. The new fader is hidden at first, and its canvas has the
    /// sorting order 98.
    static engine::Ref<GraphicFader> AddSortedCanvas(const engine::Ref<engine::Transform>& parent);

    /// Finds the place on a canvas that lies over a point of the 3D world, as seen by the main
    /// camera. `object` is any object on the canvas. Returns a position in world space, or nothing
    /// if there is no main camera or the point is behind it.
    static std::optional<engine::Vector3> FindPlaceOver(const engine::Transform& object,
                                                        const engine::Vector3& point);

    /// Sets the sorting order of the canvas on the component's game object. Does nothing if the
    /// object has no canvas.
    static void SetSortingOrder(const engine::Component& component, int order);
};

}  // namespace game
