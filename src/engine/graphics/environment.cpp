#include "engine/graphics/environment.h"

#include "engine/base/state.h"

namespace engine {

RenderSettings& RenderSettings::current() { return State<RenderSettings>(); }

void Environment::Describe(Type<Environment>& type) {
    type.Base<Behaviour>();
    type.Field("ambientLight", &Environment::ambientLight);
    type.Field("ambientIntensity", &Environment::ambientIntensity);
    type.Field("fog", &Environment::fog);
    type.Field("fogColor", &Environment::fogColor);
    type.Field("fogStartDistance", &Environment::fogStartDistance);
    type.Field("fogEndDistance", &Environment::fogEndDistance);
    type.On<ShowCallback>(&Environment::Show);
}

}  // namespace engine
