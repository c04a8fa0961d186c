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
    /// A fader for a part of the screen, like the one over all of it: it covers the parent, and
    /// what other canvases show there.
    static engine::Ref<GraphicFader> AddSortedCanvas(const engine::Ref<engine::Transform>& parent);

    /// Where a point of the world shows, on the canvas of this object; nothing when it can't.
    static std::optional<engine::Vector3> FindPlaceOver(const engine::Transform& object,
                                                        const engine::Vector3& point);

    /// For a component that stands beside a canvas; any other stays where it is.
    static void SetSortingOrder(const engine::Component& component, int order);
};

}  // namespace game
