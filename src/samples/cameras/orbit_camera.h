#pragma once

#include "engine/object/behaviour.h"

namespace game {

/// Turns round its target while the right mouse button is held. W and S draw it nearer and further
/// away meanwhile.
class OrbitCamera : public engine::Behaviour {
public:
    engine::Ref<engine::Transform> target;
    /// The first time that it is placed; from then on `zoomDistance`.
    float distance = 0.0f;
    float zoomDistance = 10.0f;
    /// How fast the mouse turns it to the side and up.
    float xSpeed = 250.0f;
    float ySpeed = 120.0f;
    /// How far it may look up (below 0) and down, in degrees.
    float yMinLimit = -20.0f;
    float yMaxLimit = 80.0f;

    static void Describe(engine::Type<OrbitCamera>& type);

protected:
    struct Zoom {
        /// Units a second.
        float speed;
        float furthest;
    };
    virtual Zoom zoom() const { return {6.5f, 60.0f}; }
    virtual bool isActive() const;

private:
    void Start();
    void Update();

    float yaw_ = 0.0f;
    float pitch_ = 0.0f;
};

/// Needs no button for it.
class FreeOrbitCamera : public OrbitCamera {
public:
    static void Describe(engine::Type<FreeOrbitCamera>& type) { type.Base<OrbitCamera>(); }

protected:
    Zoom zoom() const override { return {5.0f, 40.0f}; }
    bool isActive() const override { return true; }
};

}  // namespace game
