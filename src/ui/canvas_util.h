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
    /// Creates a hidden fader that covers only the area of `parent`, above all canvases with a
    /// sorting order below 98. It is a copy of the fader of `ScreenFader`, which must exist.
    static engine::Ref<GraphicFader> AddSortedCanvas(const engine::Ref<engine::Transform>& parent);

    /// Converts a point of the 3D world to the point on the canvas of `object` where the main
    /// camera shows it, in world space. Returns nothing without a main camera, or if the point is
    /// behind it.
    static std::optional<engine::Vector3> FindPlaceOver(const engine::Transform& object,
                                                        const engine::Vector3& point);

    /// Sets the sorting order of the canvas on the component's game object. Does nothing if the
    /// object has no canvas.
    static void SetSortingOrder(const engine::Component& component, int order);
};

}  // namespace game
