#include "engine/content/types.h"

#include "engine/physics/collider.h"
#include "engine/physics/physics_raycaster.h"

namespace engine {

static const TypeList physics([] {
    Types::Add<BoxCollider>();
    Types::Add<CylinderCollider>();
    Types::Add<PhysicsRaycaster>();
    Types::Add<SphereCollider>();
});

}  // namespace engine
