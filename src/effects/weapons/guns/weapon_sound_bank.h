#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "engine/audio/audio_source.h"
#include "engine/object/behaviour.h"

namespace game {

/// What one type of weapon sounds like.
struct WeaponSounds {
    engine::Ref<engine::AudioClip> shotClip;
    std::vector<engine::Ref<engine::AudioClip>> impactClips;
    /// In seconds since the last shot, or impact, of any type: until then it is silent.
    float shotCooldown = 0.0f;
    float impactCooldown = 0.0f;

    // Of those that last.
    engine::Ref<engine::AudioClip> startClip;
    engine::Ref<engine::AudioClip> loopClip;
    engine::Ref<engine::AudioClip> endClip;

    static void Describe(engine::Type<WeaponSounds>& type);
};

/// Plays the sounds of weapons, no two quite the same. Each is an object of the shared pool.
class WeaponSoundBank : public engine::Behaviour {
public:
    /// The one that woke last.
    static engine::Ref<WeaponSoundBank> Instance();

    /// Has an `AudioSource`, and returns itself to the pool.
    engine::Ref<engine::GameObject> audioPrefab;
    ForWeapons<WeaponSounds> sounds;

    void PlayShot(WeaponType type, const engine::Vector3& position);
    /// One of the type's clips.
    void PlayImpact(WeaponType type, const engine::Vector3& position);

    /// For weapons that last. The loop moves along with `parent`, until it returns itself.
    void PlayStart(WeaponType type, const engine::Vector3& position,
                   const engine::Ref<engine::Transform>& parent);
    void PlayEnd(WeaponType type, const engine::Vector3& position);

    static void Describe(engine::Type<WeaponSoundBank>& type);

private:
    void Awake();
    void Update();
    /// An object with this clip, which doesn't play yet; null when there is none.
    engine::Ref<engine::AudioSource> Take(
        const engine::Ref<engine::AudioClip>& clip, const engine::Vector3& position,
        const engine::Ref<engine::Transform>& parent = nullptr) const;

    /// In seconds since the last sound of this kind.
    float shotTimer_ = 0.0f;
    float impactTimer_ = 0.0f;
};

}  // namespace game
