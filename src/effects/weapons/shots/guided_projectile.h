#pragma once

#include "effects/weapons/shots/projectile.h"
#include "engine/graphics/renderer.h"

namespace game {

class GuidedProjectileLauncher;

enum class GuidanceMode {
    /// Flies on as it was shot, and hits what lies in its way.
    Straight = 0,
    /// Turns to where its target is, and passes through all else.
    Homing = 1,
    /// Turns to where it will meet its target.
    Intercepting = 2,
};

/// Turns towards its target on the way. Its body vanishes at its end; one whose time has run out
/// leaves no impact.
class GuidedProjectile : public Projectile {
public:
    GuidanceMode guidanceMode = GuidanceMode::Straight;
    /// It stays from one use to the next.
    engine::Ref<engine::Transform> target;
    /// The square of the distance at which the target is hit.
    float hitRadiusSqr = 0.0f;
    /// The share of the turn that it makes in a second.
    float turnRate = 1.0f;
    /// Leaves its impacts.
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

    /// A frame ago; the origin at first, so the first aim is far off.
    engine::Vector3 lastTargetPosition_;
};

}  // namespace game
