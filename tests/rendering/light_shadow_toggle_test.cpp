#include "rendering/light_shadow_toggle.h"

#include "engine/scene/scene_manager.h"
#include "test_world.h"

namespace game {
namespace {

using engine::LightShadows;

TEST(LightShadowToggle, RestoresTheOriginalShadowsOfEachLight) {
    engine::TestWorld world;
    const auto sun = world.Add<engine::Light>("Sun");
    const auto lamp = world.Add<engine::Light>("Lamp");
    const auto candle = world.Add<engine::Light>("Candle");
    sun->shadows = LightShadows::Soft;
    lamp->shadows = LightShadows::Hard;
    lamp->transform()->SetParent(sun->transform());
    lamp->gameObject()->SetActive(false);

    LightShadowToggle toggle;
    toggle.Collect(engine::SceneManager::GetActiveScene());
    toggle.SetShadows(false);
    for (auto light : {sun, lamp, candle}) EXPECT_EQ(light->shadows, LightShadows::None);
    engine::Object::DestroyImmediate(candle);
    toggle.SetShadows(true);
    EXPECT_EQ(sun->shadows, LightShadows::Soft);
    EXPECT_EQ(lamp->shadows, LightShadows::Hard);

    toggle.Clear();
    toggle.SetShadows(false);
    EXPECT_EQ(sun->shadows, LightShadows::Soft);
}

}  // namespace
}  // namespace game
