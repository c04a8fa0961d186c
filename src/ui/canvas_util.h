#pragma once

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

    /// For a component that stands beside a canvas; any other stays where it is.
    static void SetSortingOrder(const engine::Component& component, int order);
};

}  // namespace game
