#include "engine/graphics/environment.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Environments {
    std::vector<const Environment*> shown;
};

}  // namespace

RenderSettings& RenderSettings::current() { return State<RenderSettings>(); }

void Environment::Show() {
    State<Environments>().shown.push_back(this);
    current() = *this;
}

void Environment::Hide() {
    auto& shown = State<Environments>().shown;
    std::erase(shown, this);
    current() = {};
    if (!shown.empty()) current() = *shown.back();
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
