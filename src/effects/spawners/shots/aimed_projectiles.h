#pragma once

#include <vector>

#include "engine/graphics/camera.h"
#include "engine/object/behaviour.h"
#include "engine/physics/contacts.h"
#include "engine/text/rich_text.h"

namespace game {

/// Flies ahead until it bumps into something. It needs a `Rigidbody` and a collider for that.
class ImpactProjectile : public engine::Behaviour {
public:
    /// In units a second.
    float speed = 0.0f;
    /// How many an `AimedEffectLauncher` fires in a second.
    float fireRate = 0.0f;
    /// Appear where it begins and ends, for as long as their particle system emits. Either may be
    /// missing.
    engine::Ref<engine::GameObject> muzzlePrefab;
    engine::Ref<engine::GameObject> hitPrefab;

    static void Describe(engine::Type<ImpactProjectile>& type);

private:
    void Start();
    void Update();
    void OnCollisionEnter(const engine::Collision& collision);
};

/// Turns to what lies under the pointer.
class PointerAimRotator : public engine::Behaviour {
public:
    engine::Ref<engine::Camera> aimCamera;
    /// How far it looks. Where there is nothing, it aims at a point so far away.
    float maximumLength = 0.0f;

    /// The last one, in the world.
    const engine::Quaternion& GetRotation() const { return rotation_; }

    static void Describe(engine::Type<PointerAimRotator>& type);

private:
    void Update();

    engine::Quaternion rotation_;
};

/// Fires the chosen projectile while the left mouse button is down. Q and E choose another one.
class AimedEffectLauncher : public engine::Behaviour {
public:
    /// Each has an `ImpactProjectile`.
    std::vector<engine::Ref<engine::GameObject>> effects;
    int index = 0;
    /// Where they start. Without it nothing is fired.
    engine::Ref<engine::GameObject> firePoint;
    /// May be missing.
    engine::Ref<PointerAimRotator> aimRotator;

    static void Describe(engine::Type<AimedEffectLauncher>& type);

private:
    void Start();
    void Update();
    void Choose();
    void Launch(const engine::Ref<engine::GameObject>& effect);

    engine::Ref<engine::RichText> nameLabel_;
    /// By the game's clock.
    double nextFireTime_ = 0.0;
};

}  // namespace game
