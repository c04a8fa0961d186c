#include "effects/weapons/animators/spin_pulse.h"

#include "engine/base/time.h"
#include "engine/object/describe.h"

namespace game {

using engine::Time;

void SpinPulse::Update() {
    transform()->Rotate(0, 0, spinSpeed * Time::deltaTime());
    const float pulse = std::sin(Time::time() * pulseFrequency) * pulseAmplitude;
    transform()->SetLocalScale({baseScale_.x, baseScale_.y, baseScale_.z + pulse});
}

void SpinPulse::Describe(engine::Type<SpinPulse>& type) {
    type.Base<Behaviour>();
    type.Field("spinSpeed", &SpinPulse::spinSpeed);
    type.Field("pulseFrequency", &SpinPulse::pulseFrequency);
    type.Field("pulseAmplitude", &SpinPulse::pulseAmplitude);
    type.OnAwake(&SpinPulse::Awake);
    type.OnUpdate(&SpinPulse::Update);
}

}  // namespace game
