#include "engine/graphics/lod_group.h"

#include "engine/graphics/camera.h"
#include "engine/graphics/mesh_renderer.h"
#include "engine/graphics/picture/recording_backend.h"
#include "test_world.h"

namespace engine {
namespace {

TEST(LODGroup, ChoosesTheLevelOfDetailByTheObjectsSizeInTheImage) {
    TestWorld world;
    const auto camera = world.Add<Camera>();
    camera->fieldOfView = 90.0f;
    const auto group = world.Add<LODGroup>();
    std::vector<LOD> lods;
    for (const float height : {0.2f, 0.05f}) {
        const auto cube = GameObject::CreatePrimitive(PrimitiveType::Cube);
        cube->transform()->SetParent(group->transform());
        cube->transform()->SetLocalPosition({height, 0.0f, 0.0f});
        lods.push_back({height, {cube->GetComponent<Renderer>(), nullptr}});
    }
    const auto shown = [&](float distance) {
        group->transform()->SetPosition({0.0f, 0.0f, distance});
        world.RunFrames(1);
        std::vector<float> heights;
        for (const auto& draw : RecordingBackend::current().pictures().at(0).draws) {
            heights.push_back(draw.localToWorld.columns[3].x);
        }
        return heights;
    };
    EXPECT_EQ(shown(3.0f), (std::vector{0.2f, 0.05f})) << "the cubes don't belong to a group yet";
    group->SetLODs(lods);
    group->RecalculateBounds();
    EXPECT_EQ(shown(2.0f), std::vector{0.2f});
    EXPECT_EQ(shown(4.0f), std::vector{0.05f});
    EXPECT_EQ(shown(20.0f), std::vector<float>());
    group->transform()->SetLocalScale({5.0f, 5.0f, 5.0f});
    EXPECT_EQ(shown(20.0f).size(), 1u) << "the object is larger now";
    group->SetEnabled(false);
    EXPECT_EQ(shown(20.0f).size(), 2u);
}

}  // namespace
}  // namespace engine
