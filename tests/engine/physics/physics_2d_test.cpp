#include "engine/physics/physics_2d.h"

#include "engine/math/near.h"
#include "test_world.h"

namespace engine {
namespace {

template <class T>
Ref<T> AddFlat(TestWorld& world, std::string name, Vector2 position, float degrees = 0.0f) {
    auto added = world.Add<T>(std::move(name));
    added->transform()->SetPosition({position.x, position.y, 7.0f});
    added->transform()->SetEulerAngles({0, 0, degrees});
    return added;
}

TEST(Physics2D, ARayHitsTheNearestEdge) {
    TestWorld world;
    AddFlat<BoxCollider2D>(world, "Far", {9, 0});
    AddFlat<BoxCollider2D>(world, "Diamond", {5, 0}, 45);
    AddFlat<CircleCollider2D>(world, "Disc", {0, 5})->size = {2, 2};

    auto hit = Physics2D::Raycast({0, 0.1f}, {3, 0});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider->name(), "Diamond");
    EXPECT_NEAR(hit->distance, 5.0f - std::sqrt(0.5f) + 0.1f, 0.001f);
    EXPECT_TRUE(Near(Vector3(hit->normal.x, hit->normal.y, 0), Vector3(-1, 1, 0).normalized()));

    hit = Physics2D::Raycast({0.6f, 0}, Vector2::up);
    ASSERT_TRUE(hit);
    EXPECT_TRUE(Near(Vector3(hit->point.x, hit->point.y, 0), {0.6f, 4.2f, 0}));
    EXPECT_TRUE(Near(Vector3(hit->normal.x, hit->normal.y, 0), {0.6f, -0.8f, 0}));

    EXPECT_FALSE(Physics2D::Raycast({0, 0}, Vector2::right, 4.0f)) << "too far";
    EXPECT_FALSE(Physics2D::Raycast({1.1f, 0}, Vector2::up)) << "past the disc";
    EXPECT_FALSE(Physics2D::Raycast({0, 0}, Vector2::right, 99.0f, 1 << 9)) << "other layers";
}

/// Writes down whom it meets.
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

TEST(Physics2D, BothSidesAreToldWhoComesAndGoes) {
    TestWorld world;
    auto zone = AddFlat<BoxCollider2D>(world, "Zone", {0, 0}, 45);
    zone->isTrigger = true;
    auto ofZone = zone->gameObject()->AddComponent<FlatDiary>();
    auto disc = AddFlat<CircleCollider2D>(world, "Disc", {5, 0});
    auto ofDisc = disc->gameObject()->AddComponent<FlatDiary>();
    auto box = AddFlat<BoxCollider2D>(world, "Box", {5, 0});
    const auto place = [&](const Ref<Collider2D>& guest, float x, float y) {
        guest->transform()->SetPosition({x, y, 0});
        world.Run(0.1f);
    };
    place(disc, 0.9f, 0.9f);
    place(box, 0.9f, 0.9f);
    EXPECT_EQ(ofZone->notes, "") << "near a flat side of the diamond";
    place(disc, 1.1f, 0);
    place(box, 1.1f, 0);
    EXPECT_EQ(ofZone->notes, "+Disc+Box") << "at its tip";
    place(disc, 5, 0);
    box->gameObject()->SetActive(false);
    world.Run(0.1f);
    EXPECT_EQ(ofZone->notes, "+Disc+Box-Disc");
    EXPECT_EQ(ofDisc->notes, "+Zone-Zone");
}

}  // namespace
}  // namespace engine
