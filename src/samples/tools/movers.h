#pragma once

#include "engine/math/curve.h"
#include "engine/object/behaviour.h"
#include "engine/text/text_mesh.h"

namespace game {

// Small ones that move or turn their object.

/// A constant movement, and whose axes it counts along.
struct DriveVector {
    engine::Vector3 vector;
    engine::Space space = engine::Space::Self;

    static void Describe(engine::Type<DriveVector>& type);
};

class TransformDriver : public engine::Behaviour {
public:
    /// Units a second, and degrees a second.
    DriveVector translation;
    DriveVector rotation;
    /// Goes on while the game's time stands still.
    bool useRealTime = false;

    static void Describe(engine::Type<TransformDriver>& type);

private:
    void Enable();
    void Update();

    double lastRealTime_ = 0.0;
};

/// Turns to another random orientation every `period` seconds: slowly at first, and the longer the
/// game runs the faster.
class RandomOrientationRotator : public engine::Behaviour {
public:
    float period = 1.0f;

    static void Describe(engine::Type<RandomOrientationRotator>& type);

private:
    void Start();
    void Update();
    void PickTarget();

    engine::Quaternion targetRotation_;
};

/// Swings to and fro as a curve says, as a sign in the wind.
class CurveSwing : public engine::Behaviour {
public:
    /// Where the curve is 1, the object is turned by so many degrees about the axis.
    float angle = 15.0f;
    engine::Vector3 axis = engine::Vector3::up;
    /// Runs from 0 to 1 in each period.
    engine::AnimationCurve curve;
    /// In seconds.
    float period = 0.0f;
    float startTime = 0.0f;

    void Restart() { time_ = startTime; }

    static void Describe(engine::Type<CurveSwing>& type);

private:
    void Start();
    void Update();

    engine::Quaternion baseRotation_;
    float time_ = 0.0f;
};

/// Turns on by the same angles in each frame, however long that was.
class FrameRotator : public engine::Behaviour {
public:
    engine::Vector3 eulerPerFrame;

    static void Describe(engine::Type<FrameRotator>& type);

private:
    void Update() { transform()->Rotate(eulerPerFrame); }
};

/// A word that rises and fades, and is gone after `life` seconds. It faces the camera. The text is
/// its first child's.
class FloatingLabel : public engine::Behaviour {
public:
    float riseSpeed = 2.5f;
    engine::Color color = engine::Color::white;
    float life = 1.0f;

    static void Describe(engine::Type<FloatingLabel>& type);

private:
    void Awake();
    void Start();
    void Update();

    engine::Ref<engine::Transform> cameraTransform_;
    engine::Ref<engine::TextMesh> label_;
    /// Seconds until it appears.
    float wait_ = 0.35f;
};

}  // namespace game
