#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns its object to look at its target.
class AxisLookAt : public engine::Behaviour {
public:
    engine::Ref<engine::GameObject> target;
    /// Factors for the angles about x, y and z that make the object look at its target: 1 keeps an
    /// angle, 0 sets it to 0.
    engine::Vector3 axisScale = engine::Vector3::one;
    /// Whether to turn in `LateUpdate`, after everything that moves in `Update`.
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

/// The same component under a second name, which scenes can also use.
class AxisLookAtCopy : public AxisLookAt {
public:
    static void Describe(engine::Type<AxisLookAtCopy>& type) { type.Base<AxisLookAt>(); }
};

}  // namespace game
