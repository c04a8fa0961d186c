#pragma once

#include "engine/object/behaviour.h"
#include "engine/physics/physics.h"

namespace game {

/// Flies backwards. What trails behind it stays for a while when it ends.
class TrailedProjectile : public engine::Behaviour {
public:
    /// In units a second.
    float speed = 10.0f;
    /// A child. May be missing.
    engine::Ref<engine::GameObject> trail;
    /// How many seconds it outlasts the projectile.
    float trailLinger = 0.0f;

    static void Describe(engine::Type<TrailedProjectile>& type);

protected:
    void End();
};

/// Looks ahead, and becomes an impact where it hits something.
class RaycastProjectile : public TrailedProjectile {
public:
    /// How far it looks. With 0 it never hits.
    float rayDistance = 0.0f;
    /// Looks away from the surface. May be missing.
    engine::Ref<engine::GameObject> impactPrefab;
    float impactLifetime = 2.0f;

    static void Describe(engine::Type<RaycastProjectile>& type);

private:
    void Update();
    void OnHit(const engine::RaycastHit& hit);
};

/// Ends after a while.
class TimedProjectile : public TrailedProjectile {
public:
    float lifetime = 1.0f;

    static void Describe(engine::Type<TimedProjectile>& type);

private:
    void Update();

    float timer_ = 0.0f;
};

}  // namespace game
