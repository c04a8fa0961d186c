#include "samples/tools/grid_trigger_mesh.h"

#include "engine/base/log.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/object/describe.h"
#include "engine/physics/collider.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

void GridTriggerMesh::Start() {
    MakeMesh();
    if (auto renderer = GetComponent<engine::MeshRenderer>()) {
        renderer->shadowCastingMode = engine::ShadowCastingMode::Off;
    }
    auto box = GetComponent<engine::BoxCollider>();
    if (!box) return;
    const auto height = static_cast<float>(depth);
    box->SetSize({static_cast<float>(xSize), height, static_cast<float>(zSize)});
    box->SetCenter({0.0f, -height / 2.0f, 0.0f});
    box->isTrigger = true;
    const Vector3& size = box->size();
    engine::Log::Info("created the trigger of {0}: {1} units wide, {2} high and {3} long", name(),
                      size.x, size.y, size.z);
}

void GridTriggerMesh::MakeMesh() {
    auto filter = GetComponent<engine::MeshFilter>();
    if (!filter || xSize < 1 || zSize < 1) return;
    const Vector2 size(static_cast<float>(xSize), static_cast<float>(zSize));
    std::vector<Vector3> vertices;
    std::vector<Vector2> uv;
    std::vector<int> triangles;
    for (int z = 0; z <= zSize; ++z) {
        for (int x = 0; x <= xSize; ++x) {
            const Vector2 place(static_cast<float>(x), static_cast<float>(z));
            vertices.emplace_back(place.x - size.x * 0.5f, 0.0f, place.y - size.y * 0.5f);
            uv.emplace_back(place.x / size.x, place.y / size.y);
            if (x == xSize || z == zSize) continue;
            const int corner = static_cast<int>(vertices.size()) - 1;
            const int above = corner + xSize + 1;
            triangles.insert(triangles.end(),
                             {corner, above, corner + 1, corner + 1, above, above + 1});
        }
    }
    mesh_.SetName("Grid");
    mesh_.SetVertices(std::move(vertices));
    mesh_.SetUv(std::move(uv));
    mesh_.SetTriangles(std::move(triangles));
    mesh_.RecalculateNormals();
    mesh_.RecalculateTangents();
    filter->SetMesh(&mesh_);
}

void GridTriggerMesh::Describe(engine::Type<GridTriggerMesh>& type) {
    type.Base<Behaviour>();
    type.Field("xSize", &GridTriggerMesh::xSize);
    type.Field("zSize", &GridTriggerMesh::zSize);
    type.Field("depth", &GridTriggerMesh::depth);
    type.OnStart(&GridTriggerMesh::Start);
}

}  // namespace game
