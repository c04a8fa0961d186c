#include "effects/lights/names.h"

namespace game {

using engine::PropertyName;

const PropertyName EffectProperties::Ramp = "ramp";
const PropertyName EffectProperties::Pulse = "pulse";
const PropertyName EffectProperties::Surroundings = "surroundings";
const PropertyName EffectProperties::GlowColor = "glowColor";
const PropertyName EffectProperties::LightCount = "effectLightCount";
const PropertyName EffectProperties::LightPlaces = "effectLightPlaces";
const PropertyName EffectProperties::LightColors = "effectLightColors";
const PropertyName EffectProperties::LightAround = "effectLightAround";
const PropertyName EffectProperties::LightFalloff = "effectLightFalloff";

}  // namespace game
