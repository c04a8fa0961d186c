#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns its object to look at another one.
class AxisLookAt : public engine::Behaviour {
public:
    engine::Ref<engine::GameObject> target;
    /// The turn about each axis counts so much: 0 leaves it out.
    engine::Vector3 axisScale = engine::Vector3::one;
    /// After all that the frame's updates have moved.
    bool useLateUpdate = true;

    static void Describe(engine::Type<AxisLookAt>& type);

private:
    void Update() {
        if (!useLateUpdate) Look();
    }
    void LateUpdate() {
        if (useLateUpdate) Look();
    }
    void Look();
};

/// What scenes know it by as well.
class AxisLookAtCopy : public AxisLookAt {
public:
    static void Describe(engine::Type<AxisLookAtCopy>& type) { type.Base<AxisLookAt>(); }
};

}  // namespace game
