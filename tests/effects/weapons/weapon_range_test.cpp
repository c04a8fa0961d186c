#include <malloc.h>

#include "effects/weapons/guns/demo_asset_lists.h"
#include "effects/weapons/guns/effect_weapon.h"
#include "effects/weapons/guns/weapon_sound_bank.h"
#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool_manager.h"
#include "effects/weapons/pool/pooled_sound_despawner.h"
#include "engine/app/screen.h"
#include "engine/base/time.h"
#include "engine/content/resources.h"
#include "engine/input/devices.h"
#include "engine/scene/scene_manager.h"
#include "test_world.h"

namespace game {
namespace {

using engine::AudioSource;
using engine::Devices;
using engine::GameObject;
using engine::Ref;

/// Loads the scene `effects/weapon_range`, in which `TryAll` fires all weapon types in turn.
class WeaponRange : public testing::Test {
protected:
    WeaponRange() {
        engine::SceneManager::LoadScene("effects/weapon_range");
        world.RunFrames(120);
        weapon = EffectWeapon::Instance();
    }

    void PointAt(float x, float y) {
        Devices::MovePointer({x * static_cast<float>(engine::Screen::width()),
                              y * static_cast<float>(engine::Screen::height())});
    }

    static bool IsOut(const Ref<GameObject>& prefab) {
        if (!prefab) return false;
        const auto all = engine::Object::FindObjectsOfType<GameObject>();
        return std::any_of(all.begin(), all.end(),
                           [&](auto& one) { return one->name() == prefab->name() + "(Clone)"; });
    }
    static bool IsHeard(const Ref<engine::AudioClip>& clip) {
        const auto& all = engine::Running<AudioSource>();
        return clip && std::any_of(all.begin(), all.end(), [&](AudioSource* source) {
                   return source->isPlaying() && source->clip == clip;
               });
    }

    /// Fires each weapon type for a second while the mouse pointer moves, and waits until all
    /// effects have ended. If `isWatched` is set, checks that each type shows its effects and is
    /// heard.
    void TryAll(bool isWatched) {
        for (size_t i = 0; i < weaponTypeCount; ++i) {
            const auto type = static_cast<WeaponType>(i);
            ASSERT_EQ(weapon->weaponType, type);
            const WeaponLook& look = weapon->looks[type];
            const WeaponSounds& sounds = WeaponSoundBank::Instance()->sounds[type];
            bool shoots = false, flashes = !look.flashPrefab, sounding = false;
            Devices::Press(engine::MouseButton::Left);
            for (int frame = 0; frame < 60; ++frame) {
                PointAt(0.3f + 0.4f * static_cast<float>(frame) / 60, 0.5f);
                world.RunFrames(1);
                if (!isWatched || frame % 3 != 0) continue;
                shoots = shoots || IsOut(look.shotPrefab);
                flashes = flashes || IsOut(look.flashPrefab);
                sounding = sounding || IsHeard(sounds.shotClip) || IsHeard(sounds.loopClip);
            }
            EXPECT_TRUE(!isWatched || (shoots && flashes && sounding)) << i;
            Devices::Release(engine::MouseButton::Left);
            world.RunFrames(10);
            if (type != WeaponType::Dart) world.Tap(engine::Key::E);
        }
        for (size_t i = 1; i < weaponTypeCount; ++i) world.Tap(engine::Key::Q);
        world.Run(3);
    }

    engine::TestWorld world;
    Ref<EffectWeapon> weapon;
};

/// The environment variable RANGE_MINUTES sets the simulated duration in minutes, for example
/// RANGE_MINUTES=60.
TEST_F(WeaponRange, ManyShotsNeedNoNewEffectsAndHardlyMoreMemory) {
    const char* text = std::getenv("RANGE_MINUTES");
    const float minutes = text ? std::stof(text) : 0.75f;
    const EffectPool& pool = EffectPoolManager::SharedPool();
    ASSERT_FALSE(pool.isPreloading());
    const int made = pool.createdCount();
    TryAll(true);
    const size_t calls = DelayedCallScheduler::Instance()->callCount();
    const size_t memory = mallinfo2().uordblks;
    while (engine::Time::time() < minutes * 60) TryAll(false);
    TryAll(true);
    EXPECT_EQ(pool.createdCount(), made);
    EXPECT_EQ(pool.refusedCount(), 0);
    // Allow one more call: the scene has a scheduled call of its own that isn't always there.
    EXPECT_LE(DelayedCallScheduler::Instance()->callCount(), calls + 1);
    EXPECT_LT(mallinfo2().uordblks, memory + 200'000);
    if (text) {
        std::printf("%.0f s, %d instances, %zu calls, memory %zu and then %zu bytes\n",
                    engine::Time::time(), made, calls, memory, mallinfo2().uordblks);
    }
}

TEST_F(WeaponRange, HasEnoughEffectsInItsPoolForTwelveGuns) {
    std::vector<Ref<EffectWeapon>> guns{weapon};
    while (guns.size() < 12) guns.push_back(engine::Object::Instantiate(weapon));
    PointAt(0.5f, 0.6f);
    for (size_t i = 0; i < weaponTypeCount; ++i) {
        for (const auto& gun : guns) gun->weaponType = static_cast<WeaponType>(i);
        Devices::Press(engine::MouseButton::Left);
        world.Run(2);
        Devices::Release(engine::MouseButton::Left);
        world.Run(1);
        EXPECT_EQ(EffectPoolManager::SharedPool().refusedCount(), 0) << i;
    }
}

TEST_F(WeaponRange, EachSoundThatDoesntLoopFitsIntoTheLifetimeOfItsObject) {
    const auto& bank = *WeaponSoundBank::Instance();
    const float lifetime = bank.audioPrefab->GetComponent<PooledSoundDespawner>()->lifetime;
    for (const WeaponSounds& sounds : bank.sounds.values) {
        auto clips = sounds.impactClips;
        clips.insert(clips.end(), {sounds.shotClip, sounds.startClip, sounds.endClip});
        std::erase(clips, nullptr);
        for (const auto& clip : clips) {
            constexpr float lowestPitch = 0.8f;
            EXPECT_LE(clip->length() / lowestPitch, lifetime) << clip->name();
        }
    }
}

TEST(WeaponCatalogue, ListsOnlyEffectsThatAreInThePool) {
    const auto catalogue = engine::Resources::Load<DemoAssetLists>("effects/weapon_catalogue");
    const auto pools = engine::Resources::Load<EffectPoolSettings>("effects/weapon_pool");
    const auto& pooled = pools->definitions.at(0).prefabs;
    EXPECT_EQ(catalogue->shots.size(), weaponTypeCount);
    for (const auto* list : {&catalogue->shots, &catalogue->flashes, &catalogue->impacts}) {
        for (const auto& prefab : *list) {
            EXPECT_TRUE(std::any_of(pooled.begin(), pooled.end(), [&](auto& kind) {
                return kind.prefab == prefab;
            })) << prefab->name();
        }
    }
}

}  // namespace
}  // namespace game
