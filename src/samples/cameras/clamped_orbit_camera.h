#pragma once

#include "samples/cameras/mouse_orbit.h"

namespace game {

/// Orbits its target whenever the mouse moves; no button needs to be held.
class ClampedOrbitCamera : public engine::Behaviour, public MouseOrbit {
public:
    ClampedOrbitCamera() : MouseOrbit(5.0f) {}

    static void Describe(engine::Type<ClampedOrbitCamera>& type);

private:
    void Start();
    void Update();
};

}  // namespace game
