#include "engine/content/types.h"

#include "engine/physics/collider.h"

namespace engine {

static const TypeList physics([] {
    Types::Add<BoxCollider>();
    Types::Add<CylinderCollider>();
    Types::Add<SphereCollider>();
});

}  // namespace engine
