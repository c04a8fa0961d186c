#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// A thing that the mouse turns while its left button is held, and a camera that the wheel slides
/// between two points.
class ZoomOrbitRig : public engine::Behaviour {
public:
    /// What slides, and between which points.
    engine::Ref<engine::Transform> movedObject;
    engine::Ref<engine::Transform> zoomInPoint;
    engine::Ref<engine::Transform> zoomOutPoint;
    /// Higher is quicker.
    float zoomSmoothing = 10.0f;
    float rotateSpeed = 2.0f;
    /// It leans by so many degrees at most, and by 20 the other way.
    float maxPitch = 20.0f;
    /// From 0 at the outer point to 1 at the inner one; a tenth for each turn of the wheel.
    float zoom = 0.5f;

    static void Describe(engine::Type<ZoomOrbitRig>& type);

private:
    void Update();
    void Turn();

    float smoothZoom_ = 0.5f;
};

}  // namespace game
