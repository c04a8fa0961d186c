#pragma once

#include "engine/physics/physics.h"
#include "engine/pointer/raycaster.h"

namespace engine {

/// Lets the pointer find the colliders that the camera beside it shows.
class PhysicsRaycaster : public Raycaster {
public:
    /// One bit for each layer that the pointer finds.
    int eventMask = Physics::defaultRaycastLayers;

    PointerHit Raycast(const Ref<Camera>& camera, Vector2 position) override;

    static void Describe(Type<PhysicsRaycaster>& type);
};

}  // namespace engine
