#include "engine/graphics/environment.h"

#include "engine/base/state.h"
#include "engine/object/describe.h"

namespace engine {

RenderSettings& RenderSettings::current() { return State<RenderSettings>(); }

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
    type.Field("fog", &Environment::fog);
    type.Field("fogColor", &Environment::fogColor);
    type.Field("fogStartDistance", &Environment::fogStartDistance);
    type.Field("fogEndDistance", &Environment::fogEndDistance);
    type.On<ShowCallback>(&Environment::Show);
    type.On<HideCallback>(&Environment::Hide);
}

}  // namespace engine
