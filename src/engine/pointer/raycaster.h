#pragma once

#include <compare>

#include "engine/math/vector.h"
#include "engine/object/behaviour.h"

namespace engine {

class Camera;

/// What lies under the pointer.
struct PointerHit {
    /// Null when nothing does.
    Ref<GameObject> object;
    /// Who shows it; null for what lies over the screen.
    Ref<Camera> camera;

    /// Among the things of one camera, the greater one lies on top: graphics before colliders, in
    /// the order in which canvases are drawn, and near colliders before far ones.
    struct Depth {
        bool isGraphic = false;
        int sortingOrder = 0;
        float nearness = 0.0f;
        int canvas = 0;
        int graphic = 0;

        auto operator<=>(const Depth&) const = default;
    };
    Depth depth;
};

/// Finds one kind of things under the pointer: graphics of a canvas, or colliders that a camera
/// sees. The pointer overlooks them while it is switched off.
class Raycaster : public Behaviour {
public:
    /// The topmost one that this camera shows at this point of the screen, or that lies over the
    /// screen when the camera is null.
    virtual PointerHit Raycast(const Ref<Camera>& camera, Vector2 position) = 0;

    /// The topmost one that any raycaster finds: over the screen first, then what the camera shows
    /// that draws last.
    static PointerHit RaycastAll(Vector2 position);

    static void Describe(Type<Raycaster>& type);
};

}  // namespace engine
