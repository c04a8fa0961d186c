#include "engine/graphics/light.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Lights {
    std::vector<Light*> shown;
};

}  // namespace

const std::vector<Light*>& Light::all() { return State<Lights>().shown; }

void Light::Show() { State<Lights>().shown.push_back(this); }
void Light::Hide() { std::erase(State<Lights>().shown, this); }

void Light::Describe(Type<Light>& type) {
    type.Base<Behaviour>();
    type.Field("type", &Light::lightType);
    type.Field("color", &Light::color);
    type.Field("intensity", &Light::intensity);
    type.Field("range", &Light::range);
    type.Field("spotAngle", &Light::spotAngle);
    type.Field("shadows", &Light::shadows);
    type.Field("shadowStrength", &Light::shadowStrength);
    type.On<ShowCallback>(&Light::Show);
    type.On<HideCallback>(&Light::Hide);
}

}  // namespace engine
