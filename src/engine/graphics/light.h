#pragma once

#include "engine/math/color.h"
#include "engine/object/behaviour.h"

namespace engine {

enum class LightType {
    Spot = 0,
    /// Comes from far away, like that of the sun.
    Directional = 1,
    Point = 2,
    /// Stored only: it lights nothing.
    Area = 3,
};

enum class LightShadows { None = 0, Hard = 1, Soft = 2 };

/// Lights the things around it; it shines along its object's forward direction.
class Light : public Behaviour {
public:
    LightType lightType = LightType::Point;
    Color color = Color::white;
    float intensity = 1.0f;
    /// How far it reaches.
    float range = 10.0f;
    /// The whole width of a spot light's cone, in degrees.
    float spotAngle = 30.0f;
    LightShadows shadows = LightShadows::None;
    /// 0 leaves no shadow, 1 a full one.
    float shadowStrength = 1.0f;

    static void Describe(Type<Light>& type);
};

}  // namespace engine
