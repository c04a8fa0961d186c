#include "effects/spawners/movers/light_flicker.h"

#include "engine/base/time.h"
#include "engine/math/random.h"
#include "engine/object/describe.h"

namespace game {

engine::Coroutine LightFlicker::Flicker() {
    const auto light = GetComponent<engine::Light>();
    const float baseIntensity = light ? light->intensity : 0.0f;
    while (light && !stop) {
        const float target =
            engine::Random::Range(baseIntensity - dropRange, baseIntensity + riseRange);
        light->intensity =
            engine::Mathf::Lerp(light->intensity, target, engine::Time::deltaTime() * smoothing);
        co_await engine::WaitForSeconds(stepWait);
    }
}

void LightFlicker::Describe(engine::Type<LightFlicker>& type) {
    type.Base<Behaviour>();
    type.Field("dropRange", &LightFlicker::dropRange);
    type.Field("riseRange", &LightFlicker::riseRange);
    type.Field("stepWait", &LightFlicker::stepWait);
    type.Field("smoothing", &LightFlicker::smoothing);
    type.Field("stop", &LightFlicker::stop);
    type.OnStart(&LightFlicker::Flicker);
}

}  // namespace game
