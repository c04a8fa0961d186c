#pragma once

#include "effects/weapons/shots/projectile.h"
#include "engine/graphics/renderer.h"

namespace game {

class GuidedProjectileLauncher;

enum class GuidanceMode {
    /// Keeps its direction, and hits the first obstacle.
    Straight = 0,
    /// Turns towards its target, and passes through all other objects.
    Homing = 1,
    /// Turns towards the point where it will meet its moving target, and passes through all other
    /// objects.
    Intercepting = 2,
};

/// A projectile that can turn towards a target. At the end of its flight, its renderer is disabled.
/// If its lifetime ends before it hits something, there is no impact effect.
class GuidedProjectile : public Projectile {
public:
    GuidanceMode guidanceMode = GuidanceMode::Straight;
    /// Target of the projectile; may be null. It stays the same when the pool spawns the projectile
    /// again.
    engine::Ref<engine::Transform> target;
    /// Square of the distance in units at which the target counts as hit.
    float hitRadiusSqr = 0.0f;
    /// Fraction of the remaining angle that the projectile turns per second.
    float turnRate = 1.0f;
    /// Component that spawns the impact effect; null for no impact.
    engine::Ref<GuidedProjectileLauncher> launcher;

    static void Describe(engine::Type<GuidedProjectile>& type);

private:
    void OnSpawned() override;
    void Steer() override;
    bool FindsTarget(const engine::Vector3& step) override;
    void Expire() override { End(false); }
    void End(bool leavesImpact) override;
    void LeaveImpact() override;

    void ShowBody(bool isShown);

    /// The target's position in the last frame. At the start of a flight this is the world's
    /// origin, so the first computed meeting point is wrong.
    engine::Vector3 lastTargetPosition_;
};

}  // namespace game
