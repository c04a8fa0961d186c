#pragma once

#include "engine/math/curve.h"
#include "engine/object/behaviour.h"

namespace game {

/// A place and a view whose angles, in degrees, may go round more than once.
struct FlyPose {
    float heading = 0.0f;
    float tilt = 0.0f;
    float bank = 0.0f;
    engine::Vector3 position;

    void CopyFrom(const engine::Transform& transform);
    /// The way is the pose's own: z leads where it looks.
    void MoveBy(const engine::Vector3& way);
    /// Goes these parts of its way to the target, each from 0 to 1.
    void EaseToward(const FlyPose& target, float positionPart, float rotationPart);
    void ApplyTo(engine::Transform& transform) const;
};

/// Flies by W, A, S, D, Q and E, and looks around while the right mouse button is held. The left
/// Shift makes it ten times as fast, the wheel changes its speed. It comes to rest gently, at any
/// frame rate alike.
class SmoothFlyCamera : public engine::Behaviour {
public:
    SmoothFlyCamera();

    /// It flies 2 to this power units a second.
    float speedExponent = 3.5f;
    /// After so many seconds 99 % of the way, or turn, is done.
    float positionSettleTime = 0.2f;
    float rotationSettleTime = 0.01f;
    /// How far it turns for each unit that the mouse moves, by how far that was in this frame.
    engine::AnimationCurve lookSpeedCurve;
    /// Off: the mouse looks up when it moves up.
    bool flipVertical = false;

    static void Describe(engine::Type<SmoothFlyCamera>& type);

private:
    void Enable();
    void Disable();
    void Update();
    void Look();

    FlyPose target_;
    FlyPose shown_;
};

}  // namespace game
