#include "engine/physics/physics_2d.h"

#include "engine/math/near.h"
#include "test_world.h"

namespace engine {
namespace {

Ref<Collider2D> AddFlat(TestWorld& world, std::string name, Vector2 position,
                        float degrees = 0.0f) {
    auto added = world.Add<Collider2D>(std::move(name));
    added->transform()->SetPosition({position.x, position.y, 7.0f});
    added->transform()->SetEulerAngles({0, 0, degrees});
    return added;
}

TEST(Physics2D, RaycastHitsTheFirstColliderThatItEnters) {
    TestWorld world;
    AddFlat(world, "Far", {9, 0});
    AddFlat(world, "Diamond", {5, 0}, 45);

    auto hit = Physics2D::Raycast({0, 0.1f}, {3, 0});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->name(), "Diamond");
    EXPECT_NEAR(hit->distance, 5.0f - std::sqrt(0.5f) + 0.1f, 0.001f);
    EXPECT_TRUE(Near(Vector3(hit->normal.x, hit->normal.y, 0), Vector3(-1, 1, 0).normalized()));

    EXPECT_FALSE(Physics2D::Raycast({0, 0}, Vector2::right, 4.0f))
        << "the diamond is farther than the maximum distance";
    EXPECT_FALSE(Physics2D::Raycast({4.2f, -1}, Vector2::up))
        << "the ray passes beside the diamond's tip";
    EXPECT_FALSE(Physics2D::Raycast({0, 0}, Vector2::right, 99.0f, 1 << 9))
        << "the colliders are on another layer";
}

/// Records the trigger callbacks of its object, each with the other collider's name: "+Zone" for an
/// entry and "-Zone" for an exit.
class FlatDiary : public Behaviour {
public:
    std::string notes;

    static void Describe(Type<FlatDiary>& type) {
        type.Base<Behaviour>();
        type.On<Trigger2DEnterCallback>(&FlatDiary::Enter);
        type.On<Trigger2DExitCallback>(&FlatDiary::Exit);
    }

private:
    void Enter(Collider2D& other) { notes += "+" + other.name(); }
    void Exit(Collider2D& other) { notes += "-" + other.name(); }
};

TEST(Physics2D, CallsBothObjectsWhenOneEntersOrLeavesATrigger) {
    TestWorld world;
    auto zone = AddFlat(world, "Zone", {0, 0}, 45);
    zone->isTrigger = true;
    auto ofZone = zone->gameObject()->AddComponent<FlatDiary>();
    auto guest = AddFlat(world, "Guest", {5, 0});
    auto ofGuest = guest->gameObject()->AddComponent<FlatDiary>();
    auto box = AddFlat(world, "Box", {5, 0});
    const auto place = [&](const Ref<Collider2D>& who, float x, float y) {
        who->transform()->SetPosition({x, y, 0});
        world.Run(0.1f);
    };
    place(guest, 0.9f, 0.9f);
    place(box, 0.9f, 0.9f);
    EXPECT_EQ(ofZone->notes, "") << "both overlap the diamond's bounds, but not the diamond";
    place(guest, 1.1f, 0);
    place(box, 1.1f, 0);
    EXPECT_EQ(ofZone->notes, "+Guest+Box") << "both touch the diamond's tip";
    place(guest, 5, 0);
    box->gameObject()->SetActive(false);
    world.Run(0.1f);
    EXPECT_EQ(ofZone->notes, "+Guest+Box-Guest");
    EXPECT_EQ(ofGuest->notes, "+Zone-Zone");
}

}  // namespace
}  // namespace engine
