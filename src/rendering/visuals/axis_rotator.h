#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Rotates its object about the object's local axes at constant speed.
class AxisRotator : public engine::Behaviour {
public:
    /// Speed in degrees per second, for each of the axes that are enabled below.
    float speed = 5.0f;
    bool rotateX = true;
    bool rotateY = true;
    bool rotateZ = true;

    static void Describe(engine::Type<AxisRotator>& type);

private:
    void Update();
};

}  // namespace game
