#pragma once

#include "engine/pointer/raycaster.h"

namespace engine {

/// Lets the pointer find the graphics of the canvas beside it. A canvas inside that one needs a
/// raycaster of its own.
class GraphicRaycaster : public Raycaster {
public:
    PointerHit Raycast(const Ref<Camera>& camera, Vector2 position) override;

    static void Describe(Type<GraphicRaycaster>& type);
};

}  // namespace engine
