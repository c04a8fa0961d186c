#include "engine/content/types.h"

#include "rendering/geometry/bezier_path.h"
#include "rendering/geometry/extruded_mesh.h"
#include "rendering/geometry/segment_mesh_spawner.h"

namespace game {

static const engine::TypeList geometry([] {
    engine::Types::Add<BezierPath>();
    engine::Types::Add<ExtrudedMesh>();
    engine::Types::Add<SegmentMeshSpawner>();
});

}  // namespace game
