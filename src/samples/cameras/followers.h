#pragma once

#include <string>

#include "engine/object/behaviour.h"

namespace game {

// Small ones that keep an object by another, or by the keys.

/// Follows its target, the faster the further away it is.
class SmoothFollow : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    float followSpeed = 1.0f;

    static void Describe(engine::Type<SmoothFollow>& type);

private:
    void Update();
};

/// Turns to its target.
class SmoothLookAt : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// The part of the turn that each frame does, however long it takes.
    float turnRate = 0.01f;

    static void Describe(engine::Type<SmoothLookAt>& type);

private:
    void Update();
};

/// Keeps something that lies on the screen over its own place in the world.
class ScreenAnchor : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> anchored;

    static void Describe(engine::Type<ScreenAnchor>& type);

private:
    void Update();
};

/// Slides along x by D and A or the arrows: to the right for who looks along -z.
class KeyAxisMover : public engine::Behaviour {
public:
    /// Units a second.
    float speed = 20.0f;
    /// As far as it gets from 0.
    float limit = 0.0f;

    static void Describe(engine::Type<KeyAxisMover>& type);

private:
    void Update();
};

}  // namespace game
