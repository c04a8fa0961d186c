#include <functional>

#include "effects/spawners/movers/followers.h"
#include "effects/spawners/patterns/burst_spawners.h"
#include "effects/spawners/patterns/falling_strikes.h"
#include "effects/spawners/patterns/pattern_spawners.h"
#include "engine/math/random.h"
#include "test_world.h"

namespace game {
namespace {

using engine::GameObject;
using engine::Ref;
using engine::TestWorld;
using engine::Transform;
using engine::Vector3;

/// Returns the object that the spawners copy. The tests look only at the copies.
Ref<GameObject> Mote() {
    auto mote = GameObject::Find("Mote");
    if (!mote) {
        mote = GameObject::Create("Mote");
        mote->AddComponent<HomingMover>();
    }
    return mote;
}

/// Returns a function that creates an object with a spawner. The object faces along the x axis, and
/// `set` configures the spawner.
template <class T>
std::function<Ref<GameObject>()> With(std::function<void(T&)> set) {
    return [set] {
        const auto object = GameObject::Create("Spawner");
        object->transform()->SetForward(Vector3::right);
        const auto spawner = object->AddComponent<T>();
        if constexpr (std::is_base_of_v<EffectSpawnerBase, T>) {
            spawner->effects = {Mote()};
        } else if constexpr (std::is_base_of_v<PatternSpawner, T>) {
            spawner->prefab = Mote();
            spawner->lifetime = 99.0f;
        }
        set(*spawner);
        return object;
    };
}

std::vector<Vector3> PlacesBelow(const GameObject& object) {
    std::vector<Vector3> places;
    for (const Transform* child : object.transform()->GetChildren()) {
        places.push_back(child->position());
    }
    return places;
}

std::string TextOf(const std::vector<Vector3>& places) {
    std::string text;
    for (const Vector3& place : places) {
        for (float number : {place.x, place.y, place.z}) {
            text += std::to_string(static_cast<int>(std::round(number * 10.0f))) + " ";
        }
        text += "| ";
    }
    return text;
}

TEST(Spawners, SpawnTheirPatternAndStopWhenItIsComplete) {
    struct Case {
        const char* name;
        std::function<Ref<GameObject>()> make;
        std::vector<Vector3> places;
    };
    const auto inRing = [](auto& spawner) {
        spawner.radius = 2.0f;
        spawner.count = 4;
    };
    const std::vector<Vector3> ring{{2, 0, 0}, {0, 0, 2}, {-2, 0, 0}, {0, 0, -2}};
    std::vector<Vector3> upperRing = ring;
    for (Vector3& place : upperRing) place.y = 1.0f;
    const auto inLine = [](auto& spawner) {
        spawner.spacing = 2.0f;
        spawner.drop = 0.5f;
        spawner.maxCount = 3.5f;
    };
    const auto inZigzag = [=](auto& spawner) {
        inLine(spawner);
        spawner.alternateSides = true;
    };
    const std::vector<Vector3> line{{0, -0.5f, 0}, {2, -0.5f, 0}, {4, -0.5f, 0}, {6, -0.5f, 0}};
    const std::vector<Vector3> zigzag{{0, -0.5f, -1}, {2, -0.5f, 1}, {4, -0.5f, -1}, {6, -0.5f, 1}};
    const auto above = [=](auto& spawner) {
        inRing(spawner);
        spawner.height = 1.0f;
    };
    const auto round = [=](auto& spawner) {
        above(spawner);
        spawner.center = GameObject::Create("Center")->transform();
    };

    const Case cases[] = {
        {"DelayedBurstSpawner", With<DelayedBurstSpawner>([](auto&) {}), {{0, 0, 0}}},
        {"RandomRotationSpawner", With<RandomRotationSpawner>([](auto&) {}), {{0, 0, 0}}},
        {"LineSpawner", With<LineSpawner>(inLine), line},
        {"LineSpawner with alternateSides", With<LineSpawner>(inZigzag), zigzag},
        {"RingSpawner", With<RingSpawner>(inRing), ring},
        {"RingSpawner with a count of 0",
         With<RingSpawner>([](auto& spawner) { spawner.radius = 1; }),
         {}},
        {"ScatterSpawner with a range of 0",
         With<ScatterSpawner>([](auto& spawner) { spawner.count = 2; }),
         {{}, {}}},
        {"DelayedOneShotSpawner", With<DelayedOneShotSpawner>([](auto&) {}), {{0, 0, 0}}},
        {"RingBurstSpawner", With<RingBurstSpawner>(round), upperRing},
        {"TimedRingSpawner", With<TimedRingSpawner>(round), upperRing},
        {"CircleStepSpawner", With<CircleStepSpawner>(above), upperRing},
        {"ForwardLineSpawner", With<ForwardLineSpawner>(inLine), line},
        {"ForwardLineSpawner with alternateSides", With<ForwardLineSpawner>(inZigzag), zigzag},
        {"AxisStepSpawner along two axes",
         With<AxisStepSpawner>([](auto& spawner) {
             spawner.count = 3;
             spawner.step = 2.0f;
             spawner.startDelay = 0.2f;
             spawner.alongX = spawner.alongZ = spawner.flipZ = true;
         }),
         {{0, 0, 0}, {2, 0, -2}, {4, 0, -4}}},
        {"SkyRainSpawner",
         With<SkyRainSpawner>([](auto& spawner) {
             spawner.maxBursts = 1;
             spawner.perBurst = 2;
         }),
         {{0, 20, 0}, {0, 20, 0}, {0, 20, 0}, {0, 20, 0}}},
        {"MultiScatterSpawner",
         With<MultiScatterSpawner>([](auto& spawner) {
             spawner.prefabs = {Mote(), Mote(), nullptr, Mote()};
             spawner.origin = GameObject::Create("Origin")->transform();
             spawner.count = 2;
             spawner.lifetime = 99.0f;
         }),
         {{}, {}, {}, {}}},
    };
    for (const Case& at : cases) {
        SCOPED_TRACE(at.name);
        TestWorld world;
        const auto spawner = at.make();
        world.Run(1.0f);
        EXPECT_EQ(TextOf(PlacesBelow(*spawner)), TextOf(at.places));
    }
}

TEST(Spawners, RespectIntervalDurationAndLifetime) {
    TestWorld world;
    const auto count = [](const auto& spawner) { return spawner->transform()->childCount(); };
    const auto repeating = world.Add<PeriodicScatterSpawner>();
    const auto ending = world.Add<ScatterBurstSpawner>();
    const auto choosing = world.Add<RandomPointSpawner>();
    choosing->points = {GameObject::Create("Point")->transform()};
    ending->duration = choosing->duration = 1.05f;
    choosing->lifetime = 9.0f;
    ending->lifetime = 0.15f;
    for (RepeatingSpawner* spawner : {static_cast<RepeatingSpawner*>(repeating.Get()),
                                      static_cast<RepeatingSpawner*>(ending.Get()),
                                      static_cast<RepeatingSpawner*>(choosing.Get())}) {
        spawner->prefab = Mote();
        spawner->interval = 0.1f;
    }
    const auto raining = world.Add<SkyRainSpawner>();
    raining->prefab = Mote();
    raining->interval = 1.9f;
    raining->perBurst = 1;
    world.RunFrames(1);
    EXPECT_EQ(count(raining), 1) << "the first spawn comes two seconds early";
    world.Run(2.0f);
    EXPECT_NEAR(count(repeating), 18, 1);
    EXPECT_NEAR(count(choosing), 9, 1);
    EXPECT_EQ(count(ending), 0) << "the instances have been destroyed after their lifetime";
    world.Run(5.0f);
    EXPECT_NEAR(count(repeating), 43, 1) << "instances are destroyed after five seconds";
}

TEST(Spawners, PassTheirTargetToEffectsWithAHomingMover) {
    TestWorld world;
    const auto spawner = world.Add<DelayedBurstSpawner>();
    spawner->target = GameObject::Create("Target")->transform();
    spawner->effects = {Mote(), GameObject::Create("Stone")};
    world.RunFrames(3);
    ASSERT_EQ(spawner->transform()->childCount(), 2);
    EXPECT_EQ(spawner->GetComponentInChildren<HomingMover>()->target, spawner->target);
}

TEST(Spawners, CountSpawnsEvenIfThePrefabIsMissing) {
    TestWorld world;
    const auto line = world.Add<LineSpawner>();
    line->effects = {Mote(), nullptr, Mote()};
    line->maxCount = 2.0f;
    const auto ring = world.Add<CircleStepSpawner>();
    ring->count = 3;
    const auto barrage = world.Add<MissileBarrage>();
    barrage->count = 3;
    barrage->origin = barrage->transform();
    world.Run(1.0f);
    EXPECT_EQ(line->transform()->childCount(), 2) << "prefabs after a null entry are ignored";
    ring->prefab = barrage->missilePrefab = Mote();
    barrage->target = barrage->transform();
    ring->lifetime = barrage->missileLifetime = 9.0f;
    world.Run(1.0f);
    EXPECT_EQ(ring->transform()->childCount(), 0);
    EXPECT_EQ(barrage->transform()->childCount(), 0);
}

TEST(FallingStrikes, MissilesClimbTurnAndDive) {
    TestWorld world;
    const auto prefab = world.Add<DiveMissile>("Missile");
    prefab->riseHeight = 8.0f;
    prefab->riseTime = prefab->turnTime = prefab->diveTime = 1.0f;
    prefab->speed = prefab->diveSpeed = 60.0f;
    prefab->lifetime = 0.5f;
    prefab->launchEffect = GameObject::Create("Launch");
    const auto barrage = world.Add<MissileBarrage>();
    barrage->origin = GameObject::Create("Origin")->transform();
    barrage->origin->SetPosition({3, 1, 0});
    barrage->target = GameObject::Create("Target")->transform();
    barrage->target->SetPosition({3, 1, 9});
    barrage->missilePrefab = prefab->gameObject();
    barrage->missileLifetime = 9.0f;
    barrage->count = 2;
    barrage->interval = 0.1f;

    world.Run(0.5f);
    ASSERT_EQ(barrage->transform()->childCount(), 2);
    const Ref<Transform> missile = barrage->transform()->GetChild(0);
    EXPECT_EQ(missile->position(), Vector3(3, 8, 0));
    EXPECT_LT(Vector3::Angle(missile->forward(), Vector3(0, 7, -9)), 0.1f);
    world.Run(0.7f);
    EXPECT_EQ(missile->position(), Vector3(3, 1, 9));
    EXPECT_TRUE(GameObject::Find("Launch(Clone)"));
    world.Run(0.5f);
    EXPECT_FALSE(missile);
}

TEST(FallingStrikes, AMeteorFallsToThePositionWhereItWasSpawned) {
    TestWorld world;
    engine::Random::InitState(5);
    const auto object = GameObject::Create("Meteor");
    object->SetActive(false);
    object->transform()->SetPosition({1, 2, 3});
    const auto meteor = object->AddComponent<MeteorFall>();
    meteor->skyRange = {4, 30, 4};
    meteor->lifetime = 0.5f;
    meteor->fallSpeed = 30.0f;
    meteor->impactPrefab = GameObject::Create("Crater");
    meteor->impactLifetime = 1.0f;
    object->SetActive(true);
    EXPECT_EQ(meteor->transform()->position().y, 30.0f)
        << "the meteor must not be drawn at its destination first";
    world.RunFrames(1);
    // In its first update, the meteor moves half of the distance.
    EXPECT_NEAR(meteor->transform()->position().y, 16.0f, 1e-3f);
    EXPECT_LT(Vector3::Angle(meteor->transform()->forward(),
                             meteor->transform()->position() - Vector3(1, 2, 3)),
              0.1f);
    world.Run(0.55f);
    EXPECT_FALSE(meteor);
    EXPECT_EQ(GameObject::Find("Crater(Clone)")->transform()->position(), Vector3(1, 2, 3));
    world.Run(1.1f);
    EXPECT_FALSE(GameObject::Find("Crater(Clone)"));
}

}  // namespace
}  // namespace game
