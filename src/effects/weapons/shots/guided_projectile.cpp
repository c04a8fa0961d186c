#include "effects/weapons/shots/guided_projectile.h"

#include "effects/weapons/shots/guided_projectile_launcher.h"
#include "effects/weapons/shots/intercept_math.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Quaternion;
using engine::Vector3;

void GuidedProjectile::OnSpawned() {
    Projectile::OnSpawned();
    lastTargetPosition_ = Vector3::zero;
    ShowBody(true);
}

void GuidedProjectile::ShowBody(bool isShown) {
    if (auto body = GetComponent<engine::Renderer>()) body->SetEnabled(isShown);
}

void GuidedProjectile::Steer() {
    if (!target || guidanceMode == GuidanceMode::Straight) return;
    const Vector3 position = transform()->position();
    Vector3 aim = target->position();
    if (guidanceMode == GuidanceMode::Intercepting) {
        const Vector3 previous = std::exchange(lastTargetPosition_, aim);
        aim = InterceptMath::InterceptPoint(position, aim, previous, speed);
    }
    const Quaternion look = Quaternion::LookRotation(aim - position);
    transform()->SetRotation(
        Quaternion::Lerp(transform()->rotation(), look, turnRate * engine::Time::deltaTime()));
}

bool GuidedProjectile::FindsTarget(const Vector3& step) {
    if (guidanceMode == GuidanceMode::Straight) return LookAhead(step).has_value();
    if (!target) return false;
    return (target->position() - transform()->position()).sqrMagnitude() <= hitRadiusSqr;
}

void GuidedProjectile::End(bool leavesImpact) {
    Projectile::End(leavesImpact);
    ShowBody(false);
}

void GuidedProjectile::LeaveImpact() {
    if (launcher) launcher->SpawnImpact(transform()->position());
}

void GuidedProjectile::Describe(engine::Type<GuidedProjectile>& type) {
    type.Base<Projectile>();
    type.Field("guidanceMode", &GuidedProjectile::guidanceMode);
    type.Field("target", &GuidedProjectile::target);
    type.Field("hitRadiusSqr", &GuidedProjectile::hitRadiusSqr);
    type.Field("turnRate", &GuidedProjectile::turnRate);
}

}  // namespace game
