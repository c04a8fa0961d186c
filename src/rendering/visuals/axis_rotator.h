#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns its object evenly about its own axes.
class AxisRotator : public engine::Behaviour {
public:
    /// In degrees a second, about each of the axes below.
    float speed = 5.0f;
    bool rotateX = true;
    bool rotateY = true;
    bool rotateZ = true;

    static void Describe(engine::Type<AxisRotator>& type);

private:
    void Update();
};

}  // namespace game
