#include "engine/content/types.h"

#include "engine/physics/character_controller.h"
#include "engine/physics/mesh_collider.h"
#include "engine/physics/physics_2d.h"
#include "engine/physics/physics_raycaster.h"
#include "engine/physics/rigidbody.h"

namespace engine {

static const TypeList physics([] {
    Types::Add<BoxCollider>();
    Types::Add<CharacterController>();
    Types::Add<Collider2D>();
    Types::Add<CylinderCollider>();
    Types::Add<MeshCollider>();
    Types::Add<PhysicsRaycaster>();
    Types::Add<Rigidbody>();
    Types::Add<SphereCollider>();
});

}  // namespace engine
