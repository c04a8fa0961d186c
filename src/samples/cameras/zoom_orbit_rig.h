#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Rotates its object with the mouse while the left button is held. The wheel moves another object,
/// such as a camera, between two points.
class ZoomOrbitRig : public engine::Behaviour {
public:
    /// The object that the wheel moves, and the two ends of its path.
    engine::Ref<engine::Transform> movedObject;
    engine::Ref<engine::Transform> zoomInPoint;
    engine::Ref<engine::Transform> zoomOutPoint;
    /// How fast `movedObject` follows a change of `zoom`: it completes about two thirds of the way
    /// in `1 / zoomSmoothing` seconds.
    float zoomSmoothing = 10.0f;
    /// Degrees of rotation for 20 pixels of mouse movement.
    float rotateSpeed = 2.0f;
    /// Largest pitch in degrees. The smallest pitch is always -20.
    float maxPitch = 20.0f;
    /// Target position of `movedObject`: 0 at `zoomOutPoint`, 1 at `zoomInPoint`. Changes by 0.1 in
    /// each frame in which the wheel turns.
    float zoom = 0.5f;

    static void Describe(engine::Type<ZoomOrbitRig>& type);

private:
    void Update();
    void Turn();

    float smoothZoom_ = 0.5f;
};

}  // namespace game
