#include "effects/weapons/shots/intercept_math.h"

#include "engine/base/time.h"

namespace game {

using engine::Vector3;

float InterceptMath::InterceptTime(const Vector3& distance, const Vector3& velocity, float speed) {
    // After t seconds, the target's distance from the shooter is |distance + velocity * t|, and the
    // projectile's distance from the shooter is speed * t. They meet when both are equal.
    const float b = 2.0f * Vector3::Dot(distance, velocity);
    const float c = distance.sqrMagnitude();
    const float discriminant = b * b - 4.0f * (velocity.sqrMagnitude() - speed * speed) * c;
    const float divisor = std::sqrt(std::max(discriminant, 0.0f)) - b;
    return discriminant > 0.0f && divisor > 0.0f ? 2.0f * c / divisor : -1.0f;
}

Vector3 InterceptMath::InterceptPoint(const Vector3& shooter, const Vector3& target,
                                      const Vector3& previousTarget, float speed) {
    const float seconds = engine::Time::deltaTime();
    if (seconds <= 0.0f) return target;
    const Vector3 velocity = (target - previousTarget) / seconds;
    const float time = InterceptTime(target - shooter, velocity, speed);
    return time > 0.0f ? target + velocity * time : target;
}

}  // namespace game
