#include "engine/graphics/light.h"

#include "engine/object/describe.h"

namespace engine {

void Light::Describe(Type<Light>& type) {
    type.Base<Behaviour>();
    type.Field("type", &Light::lightType);
    type.Field("color", &Light::color);
    type.Field("intensity", &Light::intensity);
    type.Field("range", &Light::range);
    type.Field("spotAngle", &Light::spotAngle);
    type.Field("shadows", &Light::shadows);
    type.Field("shadowStrength", &Light::shadowStrength);
    type.Animated<&Light::intensity>("intensity");
    type.On<ShowCallback>(&Light::Enlist<Light>);
    type.On<HideCallback>(&Light::Delist<Light>);
}

}  // namespace engine
