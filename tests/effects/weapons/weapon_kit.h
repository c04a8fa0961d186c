#pragma once

#include <deque>

#include "effects/weapons/guns/effect_weapon.h"
#include "effects/weapons/guns/weapon_sound_bank.h"
#include "effects/weapons/pool/delayed_call_scheduler.h"
#include "effects/weapons/pool/effect_pool_manager.h"
#include "test_world.h"

namespace game {

/// Base of tests with weapons: a scene with all components that weapons need. A test first creates
/// its prefabs, then calls `Begin`.
class WeaponKit : public testing::Test {
protected:
    engine::Ref<engine::GameObject> MakePrefab(std::string name) {
        engine::Ref<engine::GameObject> prefab(&prefabs_.emplace_back(std::move(name)));
        pools->definitions[0].prefabs.push_back({prefab, 0, 100});
        return prefab;
    }
    void Begin() { kit->SetActive(true); }

    /// Returns the active instances of the prefab, in the order of their creation.
    template <class T = engine::GameObject>
    static std::vector<engine::Ref<T>> FindOut(const engine::Ref<engine::GameObject>& prefab) {
        auto all = engine::Object::FindObjectsOfType<T>();
        std::erase_if(all, [&](auto& one) { return one->name() != prefab->name() + "(Clone)"; });
        return all;
    }
    static engine::Ref<engine::AudioClip> MakeClip(std::string name) {
        auto clip = engine::Asset::Create<engine::AudioClip>(std::vector<int16_t>(44100), 1, 44100);
        clip->SetName(std::move(name));
        return clip;
    }

    engine::TestWorld world;
    engine::Ref<engine::GameObject> kit = [] {
        auto made = engine::GameObject::Create("Kit");
        made->SetActive(false);
        return made;
    }();
    engine::Ref<EffectPoolSettings> pools = [this] {
        auto made = engine::Asset::Create<EffectPoolSettings>();
        made->definitions.resize(1);
        kit->AddComponent<EffectPoolManager>()->settings = made;
        return made;
    }();
    engine::Ref<DelayedCallScheduler> scheduler = kit->AddComponent<DelayedCallScheduler>();
    engine::Ref<WeaponSoundBank> bank = kit->AddComponent<WeaponSoundBank>();

private:
    std::deque<engine::GameObject> prefabs_;
};

}  // namespace game
