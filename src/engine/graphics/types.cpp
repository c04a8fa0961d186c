#include "engine/content/types.h"

#include "engine/graphics/camera.h"
#include "engine/graphics/environment.h"
#include "engine/graphics/light.h"
#include "engine/graphics/line_renderer.h"
#include "engine/graphics/lod_group.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/projector.h"
#include "engine/graphics/reflection_probe.h"
#include "engine/graphics/sprite_renderer.h"

namespace engine {

static const TypeList graphicsTypes([] {
    Types::Add<Camera>();
    Types::Add<Environment>();
    Types::Add<Light>();
    Types::Add<LineRenderer>();
    Types::Add<LODGroup>();
    Types::Add<MeshFilter>();
    Types::Add<MeshRenderer>();
    Types::Add<Projector>();
    Types::Add<ReflectionProbe>();
    Types::Add<SkinnedMeshRenderer>();
    Types::Add<SpriteRenderer>();
});

}  // namespace engine
