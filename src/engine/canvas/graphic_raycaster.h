#pragma once

#include "engine/pointer/raycaster.h"

namespace engine {

/// Lets the pointer hit the graphics of the canvas on the same object. Each inner canvas needs its
/// own raycaster.
class GraphicRaycaster : public Raycaster {
public:
    PointerHit Raycast(const Ref<Camera>& camera, Vector2 position) override;

    static void Describe(Type<GraphicRaycaster>& type);
};

}  // namespace engine
