#pragma once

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
    void Start();
    void Update();

    float lastRealTime_ = 0.0f;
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

/// A word that rises and fades, and is gone after `life` seconds. It faces the camera. The text is
/// its first child's.
class FloatingLabel : public engine::Behaviour {
public:
    float riseSpeed = 2.5f;
    engine::Color color = engine::Color::white;
    float life = 1.0f;

    static void Describe(engine::Type<FloatingLabel>& type);

private:
    void Start();
    engine::Coroutine Appear();
    void Update();

    engine::Ref<engine::Transform> cameraTransform_;
    engine::Ref<engine::TextMesh> label_;
    bool rising_ = false;
};

}  // namespace game
