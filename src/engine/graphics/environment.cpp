#include "engine/graphics/environment.h"

#include "engine/base/state.h"
#include "engine/object/describe.h"

namespace engine {

RenderSettings& RenderSettings::current() { return State<RenderSettings>(); }

Color RenderSettings::LightTowards(const Vector3& direction) const {
    // Same formula as `AmbientFrom` in `lighting.glsl`: sky light from above, and from below its
    // reflection by the ground, which is dimmer and warmer.
    const float up = direction.normalized().y * 0.5f + 0.5f;
    const float share = up * up * (3.0f - 2.0f * up);
    const Color light = ambientLight.linear() * ambientIntensity;
    return {light.r * std::lerp(0.42f, 1.1f, share), light.g * std::lerp(0.38f, 1.1f, share),
            light.b * std::lerp(0.35f, 1.1f, share), 1.0f};
}

void Environment::Show() {
    Enlist<Environment>();
    current() = *this;
}

void Environment::Hide() {
    Delist<Environment>();
    const auto& others = Running<Environment>();
    current() = others.empty() ? RenderSettings() : *others.back();
}

void Environment::Describe(Type<Environment>& type) {
    type.Base<Behaviour>();
    type.Field("ambientLight", &Environment::ambientLight);
    type.Field("ambientIntensity", &Environment::ambientIntensity);
    type.Field("reflectionIntensity", &Environment::reflectionIntensity);
    type.Field("fog", &Environment::fog);
    type.Field("fogColor", &Environment::fogColor);
    type.Field("fogStartDistance", &Environment::fogStartDistance);
    type.Field("fogEndDistance", &Environment::fogEndDistance);
    type.On<ShowCallback>(&Environment::Show);
    type.On<HideCallback>(&Environment::Hide);
}

}  // namespace engine
