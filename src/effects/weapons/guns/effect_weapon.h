#pragma once

#include "effects/weapons/guns/weapon_type.h"
#include "engine/object/behaviour.h"
#include "engine/particles/particle_system.h"

namespace game {

/// What one type of weapon shows. All of it comes from the shared pool, and returns there by
/// itself.
struct WeaponLook {
    /// Flies off, or else hangs from each muzzle as long as one fires.
    engine::Ref<engine::GameObject> shotPrefab;
    engine::Ref<engine::GameObject> flashPrefab;
    engine::Ref<engine::GameObject> impactPrefab;
    /// How far above the surface the impact is.
    float impactOffset = 0.0f;
    /// Seconds from shot to shot; without meaning for those that last.
    float fireInterval = 0.0f;

    static void Describe(engine::Type<WeaponLook>& type);
};

/// A gun that can be each of twelve types. Its scene also has an `EffectPoolManager`, a
/// `DelayedCallScheduler` and a `WeaponSoundBank`.
class EffectWeapon : public engine::Behaviour {
public:
    EffectWeapon();

    /// The one that woke last. Its looks are those of all impacts.
    static engine::Ref<EffectWeapon> Instance();

    WeaponType weaponType = WeaponType::Sparks;
    /// Shots leave from them in turn.
    std::vector<engine::Ref<engine::Transform>> muzzles;
    /// One for each muzzle, or none: they emit a particle with some types' shots.
    std::vector<engine::Ref<engine::ParticleSystem>> muzzleParticles;
    ForWeapons<WeaponLook> looks;

    /// Shoots at once, then again and again until `Stop`. Each call needs its own: one that is
    /// forgotten goes on for ever.
    void Fire();
    /// What lasts ends itself when the fire button goes up.
    void Stop();
    /// Stops without a sound. So does a weapon that is switched off.
    void StopSilently();

    /// The last and the first type have no next one. What already fires goes on as it was.
    void NextWeaponType();
    void PreviousWeaponType();

    /// A single shot, or the beginning of what lasts.
    void Shoot(WeaponType type);

    /// What a shot of this type leaves at a surface, with its sound.
    void SpawnImpact(WeaponType type, const engine::Vector3& point,
                     const engine::Vector3& normal) const;

    static void Describe(engine::Type<EffectWeapon>& type);

private:
    void Awake();
    void ShootOnce(WeaponType type);
    void BeginToLast(WeaponType type);

    size_t muzzleIndex_ = 0;
    int timerId_ = 0;
};

}  // namespace game
